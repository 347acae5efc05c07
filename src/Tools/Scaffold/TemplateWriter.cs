/*
 * Builds the text of a template by reflection over a component class. Write makes an instance for
 * its default values, lets WriteFields turn fields into elements or attributes, adds a button for
 * each click method, and wraps it all as a row or a window. WriteFields calls itself for records,
 * with deeper indentation. The text, the attributes and the instance are kept in fields that are
 * not cleared, so each class needs a new writer.
 */
using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Tools.Scaffold;

/// <summary>
/// Writes a line for each field that content fills: a widget to wire, a record with what belongs into it, or a value.
/// </summary>
sealed partial class TemplateWriter
{
    // The first that a field's class fits.
    static readonly (Type Kind, string Line)[] lines =
    [
        (typeof(TabToggle), """<Use cell="Tab" {0} text="{1}"/>"""),
        (typeof(Toggle), """<Use cell="Check" {0} text="{1}"/>"""),
        (typeof(ExtendedButton), """<Use cell="Button" {0} text="{1}"/>"""),
        (typeof(Button), """<Image {0} size="200 56" style="Plain"><With is="Button"/></Image>"""),
        (typeof(InputField), """<Use cell="Input" {0} hint="{1}"/>"""),
        (typeof(Slider), """<Use cell="Bar" {0}/>"""),
        (typeof(ScrollView), """<Use cell="List" {0} size="400 200"/>"""),
        (typeof(Text), """<Text {0} size="400 30" style="Body"/>"""),
        (typeof(Image), """<Image {0} size="64 64"/>"""),
        (typeof(RawImage), """<RawImage {0} size="200 200"/>"""),
        (typeof(GameObject), """<Object {0} name="{1}" size="400 30"/>"""),
        (typeof(Transform), """<Object {0} name="{1}" size="400 30"/>"""),
    ];

    readonly StringBuilder made = new();
    readonly List<string> values = [];
    object? example;

    public string Write(Type type)
    {
        var isRow = type.IsAssignableTo(typeof(BaseScrollItem));
        // Needs a public constructor without parameters. WriteFields reads the values of fields
        // from this instance.
        example = Activator.CreateInstance(type);
        var inside = new StringBuilder();
        // Six spaces are the depth inside a window's Grid; WriteRow takes two of them away again.
        WriteFields(type, typeof(Component), inside, 6, []);
        // Inherited methods are left out by DeclaredOnly, and overrides because their base
        // definition is another method. OnClickBuy and OnUIClickBuy both give "Buy" as the text to
        // spell; a bare OnClick doesn't match, since the pattern wants something after it.
        foreach (var operation in type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
            if (ClickOf().Match(operation.Name) is { Success: true } click
                && operation.GetParameters() is []
                && operation.GetBaseDefinition() == operation)
            {
                var text = View.Samples.Spell(click.Groups[1].Value);
                inside.Append(' ', 6).Append($"<Use cell=\"Button\" text=\"{text}\" on.onClick=\"{operation.Name}\"/>\n");
            }
        var size = isRow ? "size=\"400 92\"" : "fill=\"0\"";
        // The opening tag can only be written now, because WriteFields has just collected the
        // attributes that belong into it.
        made.Append($"<{type.Name} {size}{string.Concat(values.Select(v => ' ' + v))}>\n");
        if (isRow)
            WriteRow(inside);
        else
            WriteWindow(type, inside);
        return made.Append($"</{type.Name}>\n").ToString();
    }

    void WriteRow(StringBuilder inside)
    {
        made.Append("  <Use cell=\"Card\" fill=\"0\"/>\n");
        made.Append("  <Row fill=\"12 8\">\n");
        // Moves each line two spaces to the left, deeper ones too: of eight spaces before a tag
        // the last six become four, which leaves six.
        made.Append(inside.Replace("      <", "    <"));
        made.Append("  </Row>\n");
    }

    void WriteWindow(Type type, StringBuilder inside)
    {
        // ConfirmMessagePopupUI becomes ConfirmMessage before it is spelled out as a title.
        var title = View.Samples.Spell(type.Name.Replace("PopupUI", ""));
        made.Append("  <Use cell=\"Dim\"/>\n");
        made.Append($"  <Use cell=\"Window\" center=\"800 600\" title=\"{title}\">\n");
        made.Append(Close(type));
        made.Append("    <Grid fill=\"32 24 32 80\" Columns=\"2\" Cell=\"360 56\">\n");
        made.Append(inside);
        made.Append("    </Grid>\n");
        made.Append("  </Use>\n");
    }

    /// <summary>A dialog is closed by its answers.</summary>
    static string Close(Type type) => type.IsAssignableTo(typeof(UIPopup))
        ? $"    <Use cell=\"Close\" on.onClick=\"{nameof(UIPopup.OnClickHidePopupUI)}\"/>\n"
        : "";

    /// <param name="around">The records that it is in, of which none is opened twice.</param>
    void WriteFields(Type type, Type? upTo, StringBuilder to, int indent, Type[] around)
    {
        // Those of the base first, as their classes name them.
        foreach (var field in CopyPlan.ContentFields(type, upTo)
            .Reverse()
            .OrderBy(f => Depth(f.DeclaringType!))
            .ThenBy(f => f.MetadataToken))
        {
            // The field behind an automatic property is called <Title>k__BackingField; content
            // knows it as Title.
            var name = field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
            // An element type means that the field holds several. The line is then chosen by that
            // type, and the element is repeated three times.
            var element = CopyPlan.ElementOf(field.FieldType);
            var kind = element ?? field.FieldType;
            // When nothing fits, Find returns the default tuple, whose Line is null despite its
            // declared type. The checks below rely on that.
            var line = Array.Find(lines, l => kind.IsAssignableTo(l.Kind)).Line;
            // A component without a line of its own gets an element named after its class. The
            // doubled braces leave {0} in the string for the Format below.
            if (line == null && kind.IsSubclassOf(typeof(Component)))
                line = $"<{kind.Name} {{0}} size=\"400 30\"/>";
            if (line != null)
            {
                // {0} takes the wiring and {1} a sample text; lines without {1} ignore the second.
                to.Append(' ', indent)
                    .Append(string.Format(line, $"wire=\"{name}\"{(element != null ? " repeat=\"3\"" : "")}", Say(name)))
                    .Append('\n');
            }
            else if (kind.IsDefined(typeof(RecordAttribute), true) && !around.Contains(kind))
            {
                to.Append(' ', indent)
                    .Append($"<Column record=\"{name}\"{(element != null ? " repeat=\"3\"" : "")} size=\"400 100\">\n");
                // A null upTo marks the inside of a record. Its fields must not reach the branch
                // for values, since example is an instance of the outer class and GetValue would
                // throw. Adding kind to around ends the recursion for records that contain
                // themselves.
                WriteFields(kind, null, to, indent + 2, [.. around, kind]);
                to.Append(' ', indent).Append("</Column>\n");
            }
            else if (upTo != null
                && name.StartsWith("m_", StringComparison.Ordinal)
                && Show(field.GetValue(example)) is { } value)
            {
                values.Add($"{name}=\"{value}\"");
            }
        }
    }

    /// <summary>A value that a class begins with, as content writes it; null for what it doesn't.</summary>
    static string? Show(object? value) => value switch
    {
        bool flag => flag ? "true" : "false",
        "" => null,
        string text => text,
        Enum or int or uint or long or float => string.Format(CultureInfo.InvariantCulture, "{0}", value),
        _ => null,
    };

    /// <summary>
    /// Counts the steps up to object, which is 0, so sorting by it puts the fields of a base before
    /// those of classes derived from it.
    /// </summary>
    static int Depth(Type type) => type.BaseType is { } below ? 1 + Depth(below) : 0;

    static string Say(string name) => View.Samples.Say(name);

    [GeneratedRegex("^On(?:UI)?Click(.+)")]
    private static partial Regex ClickOf();
}
