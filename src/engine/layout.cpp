/*
 * Builds a tree of widgets from a layout file. loadLayout gets the parsed file, and build makes
 * one node for each JSON object: a maker chosen by type reads the special fields, readCommon those
 * that any node may have, and then the children follow by recursion. All reading goes through
 * Fields, which replaces bad values with defaults and logs complaints, so a faulty field doesn't
 * stop the layout from opening. It also notes each key asked for, which is how unknown fields are
 * found.
 */
#include "engine/layout.h"

#include "engine/layoutFile.h"
#include "engine/log.h"
#include "engine/scrolling.h"
#include "engine/widgets.h"

#include <algorithm>
#include <map>
#include <set>

namespace engine {

namespace {

using Json = nlohmann::json;

// Shared by all layouts. While it is empty, "lang" fields have no effect.
std::function<std::string(int)> textOfId;

// The fields of one widget, read tolerantly; remembers which ones nobody asked for.
class Fields
{
public:
    Fields(const Json& json, const LayoutFile& file) : json(json), file(file) {}

    // Notes the key even when it is absent. Only views are kept in read, so keys must outlive this
    // object; the callers pass literals.
    const Json* find(const char* key)
    {
        read.emplace_back(key);
        const auto found = json.find(key);
        return found == json.end() ? nullptr : &*found;
    }
    bool has(const char* key) { return find(key) != nullptr; }
    // A missing field gives the default silently, one of the wrong type gives it after a
    // complaint. flag and text work alike.
    double number(const char* key, double otherwise)
    {
        const Json* value = find(key);
        if (value && !value->is_number()) fault(key);
        return value && value->is_number() ? value->get<double>() : otherwise;
    }
    // Clamped before the cast, because a double outside the range of int makes it undefined.
    // Fractions are cut off: 2.9 becomes 2.
    int whole(const char* key, int otherwise) { return static_cast<int>(std::clamp(number(key, otherwise), -1e9, 1e9)); }
    bool flag(const char* key, bool otherwise)
    {
        const Json* value = find(key);
        if (value && !value->is_boolean()) fault(key);
        return value && value->is_boolean() ? value->get<bool>() : otherwise;
    }
    std::string text(const char* key)
    {
        const Json* value = find(key);
        if (value && !value->is_string()) fault(key);
        return value && value->is_string() ? value->get<std::string>() : std::string();
    }
    // The result has exactly count entries, so callers may index it unchecked. For a count of 2,
    // [5] gives 5 and 0 after a complaint, and [1, 2, 3] is cut to 1 and 2. Items that aren't
    // numbers are skipped before the counting.
    std::vector<double> numbers(const char* key, std::size_t count)
    {
        const Json* value = find(key);
        std::vector<double> result;
        if (value && value->is_array()) {
            for (const Json& item : *value) {
                if (item.is_number()) result.push_back(item.get<double>());
            }
        }
        if (value && result.size() != count) fault(key);
        result.resize(count);
        return result;
    }
    Vec vec(const char* key)
    {
        const auto two = numbers(key, 2);
        return {two[0], two[1]};
    }
    Size area(const char* key)
    {
        const auto two = numbers(key, 2);
        return {two[0], two[1]};
    }
    Slice slice(const char* key)
    {
        const auto four = numbers(key, 4);
        return {four[0], four[1], four[2], four[3]};
    }
    // A colour that can't be read becomes white, after a complaint.
    Color color(const char* key)
    {
        const std::optional<Color> value = styleColor(text(key));
        if (!value) fault(key);
        return value.value_or(Color{});
    }
    // Either a size as a number or the name of a style's font; 22 when there is neither.
    double font()
    {
        const Json* value = find("font");
        if (!value || value->is_number()) return number("font", 22);
        const std::optional<double> size = styleFont(text("font"));
        if (!size) fault("font");
        return size.value_or(22);
    }

    // Must run after the last question for a field, or known fields would be reported. Keys that
    // the styledFields entry contains are passed over, even if this type of widget has no use for
    // them.
    void reportUnread() const
    {
        const auto styled = json.find(styledFields);
        for (const auto& [key, value] : json.items()) {
            const bool known = std::find(read.begin(), read.end(), key) != read.end() || key == "style" ||
                               key == styledFields || (styled != json.end() && styled->contains(key));
            if (!known) complain("doesn't know the field \"" + key + "\"");
        }
    }
    void fault(const std::string& key) const { complain("can't read the field \"" + key + "\""); }

    // Once a widget and complaint, however often the layout is opened.
    void complain(const std::string& what) const
    {
        // Lives as long as the program, so that opening a layout again doesn't repeat its
        // complaints.
        static std::set<std::string> told;
        // A missing name or type appears as null in the line. The lookup needs a JSON object,
        // which build's callers make sure of.
        const std::string name = json.value("/name"_json_pointer, Json()).dump();
        const std::string type = json.value("/type"_json_pointer, Json()).dump();
        const std::string line = file.path + ": the widget " + name + " of type " + type + " " + what;
        if (told.insert(line).second) logLine(line);
    }

    const Json& json;
    const LayoutFile& file;

private:
    std::vector<std::string_view> read;
};

// Fields that are absent leave the widget as it was made.
void readImage(Image& image, Fields& fields)
{
    if (fields.has("image")) image.setImage(fields.text("image"));
    if (fields.has("slice")) image.setSlice(fields.slice("slice"));
}

void readLabel(Label& label, Fields& fields)
{
    label.setFontSize(fields.font());
    if (fields.has("color")) label.setTextColor(fields.color("color"));
    if (fields.has("bold")) label.setBold(fields.flag("bold", false));
    if (fields.has("outline")) label.setOutline(fields.color("outline"), 2);
    // One of the two is enough to set both: the other then becomes left or middle.
    if (fields.has("align") || fields.has("valign")) {
        static const std::map<std::string, Align> across{
            {"left", Align::left}, {"centre", Align::centre}, {"center", Align::centre}, {"right", Align::right}};
        static const std::map<std::string, VAlign> up{{"top", VAlign::top}, {"middle", VAlign::middle},
                                                      {"bottom", VAlign::bottom}};
        const auto align = across.find(fields.has("align") ? fields.text("align") : "left");
        const auto valign = up.find(fields.has("valign") ? fields.text("valign") : "middle");
        if (align == across.end()) fields.fault("align");
        if (valign == up.end()) fields.fault("valign");
        label.setAlign(align == across.end() ? Align::left : align->second,
                       valign == up.end() ? VAlign::middle : valign->second);
    }
    if (fields.has("area")) label.setArea(fields.area("area"));
    if (fields.has("lines")) label.setMostLines(fields.whole("lines", 0));
    // The id 0 stands for no text. A "text" field is read afterwards and wins over "lang".
    if (const int id = fields.whole("lang", 0); id && textOfId) label.setText(textOfId(id));
    if (fields.has("text")) label.setText(fields.text("text"));
}

// One maker a type: the widget with the fields that only it has.
using Maker = Ref<Node> (*)(Fields&);

Ref<Node> makePanel(Fields& fields)
{
    auto panel = make<Panel>();
    readImage(*panel, fields);
    if (fields.has("color") && !fields.has("image")) panel->setBackground(fields.color("color"));
    // A panel that shows nothing lets touches through. A "touch" field can still change this, as
    // readCommon runs later.
    panel->setTouchEnabled(fields.has("image") || panel->backgroundColor().a > 0);
    return panel;
}

Ref<Node> makeImage(Fields& fields)
{
    auto image = make<Image>();
    readImage(*image, fields);
    return image;
}

Ref<Node> makeLabel(Fields& fields)
{
    auto label = make<Label>();
    readLabel(*label, fields);
    return label;
}

Ref<Node> makeButton(Fields& fields)
{
    auto button = make<Button>();
    readImage(*button, fields);
    readLabel(button->caption(), fields);
    // Has to follow readLabel, which sets the caption to the left when only "valign" is given.
    if (!fields.has("align")) button->caption().setAlign(Align::centre);
    if (fields.has("off")) button->setOffLook(fields.text("off"), fields.color("offColor"));
    button->setEnabled(fields.flag("enabled", true));
    return button;
}

Ref<Node> makeProgress(Fields& fields)
{
    auto bar = make<ProgressBar>();
    readImage(*bar, fields);
    bar->setPercent(fields.number("percent", 100));
    return bar;
}

Ref<Node> makeSlider(Fields& fields)
{
    auto slider = make<Slider>();
    slider->setImages(fields.text("image"), fields.text("fill"), fields.text("knob"));
    slider->setSlices(fields.has("slice") ? fields.slice("slice") : Slice{},
                      fields.has("fillSlice") ? fields.slice("fillSlice") : Slice{});
    slider->setPercent(fields.whole("percent", 0));
    return slider;
}

Ref<Node> makeCheck(Fields& fields)
{
    auto check = make<CheckMark>();
    check->setImages(fields.text("image"), fields.text("on"));
    check->setChecked(fields.flag("checked", false));
    return check;
}

Ref<Node> makeList(Fields& fields)
{
    auto list = make<ListView>();
    list->setMargin(fields.number("margin", 0));
    return list;
}

Ref<Node> makeScroll(Fields& fields)
{
    auto view = make<ScrollView>();
    view->setDirections(fields.flag("horizontal", false), fields.flag("vertical", true));
    // readCommon sets the same size once more; it is needed here already, so that scrollToTop
    // works with the real sizes.
    if (fields.has("size")) view->setSize(fields.area("size"));
    if (fields.has("inner")) view->setInnerSize(fields.area("inner"));
    view->scrollToTop();
    return view;
}

Ref<Node> makeMap(Fields& fields)
{
    auto map = make<MapView>();
    if (fields.has("size")) map->setSize(fields.area("size"));
    if (fields.has("inner")) map->inner().setSize(fields.area("inner"));
    if (fields.has("zoom")) {
        const Vec limits = fields.vec("zoom");
        map->setZoomLimits(limits.x, limits.y);
    }
    return map;
}

Ref<Node> makeStack(Fields& fields)
{
    auto stack = make<Stack>();
    stack->setMargin(fields.number("margin", 0));
    return stack;
}

Ref<Node> makeInput(Fields& fields)
{
    static const std::map<std::string, InputMode> modes{
        {"any", InputMode::any}, {"numbers", InputMode::numbers}, {"password", InputMode::password}, {"lines", InputMode::lines}};
    auto input = make<TextInput>();
    // No mode means any. An unknown one is reported and leaves the input in the mode it was made
    // with.
    const auto mode = modes.find(fields.has("mode") ? fields.text("mode") : "any");
    if (mode == modes.end()) fields.fault("mode");
    else input->setMode(mode->second);
    input->setMaxCharacters(fields.whole("max", 0));
    return input;
}

Ref<Node> makeNode(Fields&)
{
    return make<Node>();
}

// The types a layout may name. A new widget needs a maker and an entry here; without the entry it
// is built as a plain node, with a complaint.
const std::map<std::string, Maker> makers{
    {"node", makeNode},     {"panel", makePanel},   {"image", makeImage},       {"label", makeLabel},
    {"button", makeButton}, {"slider", makeSlider}, {"progress", makeProgress}, {"bitmapLabel", makeLabel},
    {"check", makeCheck},   {"list", makeList},     {"scroll", makeScroll},     {"page", [](Fields&) -> Ref<Node> {
                                                                                    return make<PageView>();
                                                                                }},
    {"map", makeMap},       {"stack", makeStack},   {"input", makeInput}};

// Runs after the maker, so what is set here overrides the maker's choice.
void readCommon(Node& node, Fields& fields)
{
    node.setName(fields.text("name"));
    node.setTag(fields.whole("tag", 0));
    if (fields.has("pos")) node.setPosition(fields.vec("pos"));
    if (fields.has("size")) {
        // A label's next layout would overwrite a plain size, so "size" serves as its area. With
        // an "area" of its own, "size" only sets the node.
        auto* label = dynamic_cast<Label*>(&node);
        if (label && !fields.has("area")) label->setArea(fields.area("size"));
        else node.setSize(fields.area("size"));
    }
    if (fields.has("anchor")) node.setAnchor(fields.vec("anchor").x, fields.vec("anchor").y);
    // Two numbers scale width and height separately, a single one scales both. Anything else is
    // reported by number and gives 1.
    if (const Json* scale = fields.find("scale"); scale && scale->is_array()) {
        node.setScale(fields.vec("scale").x, fields.vec("scale").y);
    } else if (scale) {
        node.setScale(fields.number("scale", 1));
    }
    node.setRotation(fields.number("rotation", 0));
    node.setVisible(fields.flag("visible", true));
    node.setOpacity(fields.whole("opacity", 255));
    if (fields.has("tint")) node.setTint(fields.color("tint"));
    if (fields.has("clip")) node.setClipping(fields.flag("clip", false));
    if (fields.has("touch")) node.setTouchEnabled(fields.flag("touch", false));
}

// Children of a scroll view or map belong to its inner node, so that they move with it. Lists and
// pages take children in file order, and z is not used there.
void addTo(Node& parent, Ref<Node> child, int z)
{
    if (auto* list = dynamic_cast<ListView*>(&parent)) list->append(std::move(child));
    else if (auto* pages = dynamic_cast<PageView*>(&parent)) pages->addPage(std::move(child));
    else if (auto* view = dynamic_cast<ScrollView*>(&parent)) view->inner().addChild(std::move(child), z);
    else if (auto* map = dynamic_cast<MapView*>(&parent)) map->inner().addChild(std::move(child), z);
    else parent.addChild(std::move(child), z);
}

// The child's z goes back through the pointer, because the parent needs it when adding the child.
// The root is built without one.
Ref<Node> build(const Json& json, const LayoutFile& file, int* z = nullptr)
{
    Fields fields(json, file);
    const std::string type = fields.text("type");
    const auto maker = makers.find(type);
    if (maker == makers.end()) fields.complain("is of no known type");
    // A node of unknown type becomes a plain one, so its children still appear.
    const Ref<Node> node = maker == makers.end() ? make<Node>() : maker->second(fields);
    readCommon(*node, fields);
    const int order = fields.whole("z", 0);
    if (z) *z = order;
    const Json* children = fields.find("children");
    // "z" and "children" have been asked for by now and aren't reported. For an unknown type
    // nobody asked for the special fields, so one complaint about the type is enough.
    if (maker != makers.end()) fields.reportUnread();
    if (!children) return node;
    if (!children->is_array()) fields.fault("children");
    else {
        for (const Json& child : *children) {
            if (!child.is_object()) {
                fields.fault("children");
                // Only this entry is left out; its siblings are still built.
                continue;
            }
            int childOrder = 0;
            // The child is complete, with its own children, before the parent gets it.
            Ref<Node> made = build(child, file, &childOrder);
            addTo(*node, std::move(made), childOrder);
        }
    }
    // Arranged once, after all children are in. Inner lists and stacks were arranged during the
    // recursion, so their sizes are settled by now.
    if (auto* list = dynamic_cast<ListView*>(node.get())) list->arrange();
    if (auto* stack = dynamic_cast<Stack*>(node.get())) stack->arrange();
    return node;
}

}  // namespace

// Call it before the first loadLayout: texts are fetched while a label is built, and labels that
// already exist don't change.
void setLayoutTexts(std::function<std::string(int)> textOf)
{
    textOfId = std::move(textOf);
}

Ref<Node> loadLayout(const std::string& path)
{
    // Held until build returns, since each Fields refers to the file's JSON and path.
    const std::shared_ptr<const LayoutFile> file = readLayoutFile(path);
    if (file->json.is_object()) return build(file->json, *file);
    // Without a usable file the caller still gets a node to work with: an empty panel of 640 by
    // 960.
    auto panel = make<Panel>();
    panel->setSize(640, 960);
    return panel;
}

}  // namespace engine
