/*
 * Walks the fields of the game's own components and fills what is still empty with something made
 * from the field's name. Fill for a whole object hands each component to Fill for one owner, which
 * goes on into records and at its end lets AddRows copy a row template into an empty list. Each
 * copied row goes back to the first Fill, so the same rules hold inside it.
 */
using System.Collections;
using System.Text.RegularExpressions;
using Engine.Assets;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.UI.Framework;

namespace Tools.View;

/// <summary>
/// Fills what a screen leaves for its code, by the names of the fields: a text says what it is, an icon shows something,
/// a list has a few rows.
/// </summary>
static partial class Samples
{
    const int MostRows = 12;
    static readonly string[] icons = ["UI/Gallery/Sword", "UI/Gallery/Helmet", "UI/Gallery/Ring", "UI/Gallery/Bottle"];

    public static void Fill(GameObject subject)
    {
        foreach (var component in subject.GetAllBelow<Component>(inactive: true))
            if (component.GetType().Assembly == Project.Game)
                Fill(component);
    }

    static void Fill(object owner)
    {
        // Both are gathered first and used after the loop, since either field may come before the
        // other; of several, the last one counts.
        ScrollView? list = null;
        GameObject? row = null;
        foreach (var field in CopyPlan.ContentFields(owner.GetType(), typeof(Component)))
            foreach (var value in ValuesOf(field.GetValue(owner)))
                switch (value)
                {
                    case Text { Value: "" } text:
                        text.Value = Say(field.Name);
                        break;
                    case ExtendedButton button when button.GetBelow<Text>(inactive: true) is { Value: "" } caption:
                        caption.Value = Say(field.Name);
                        break;
                    case Image { Sprite: null } image when Icon().IsMatch(field.Name) && Get(field.Name) is { } icon:
                        image.Sprite = icon;
                        break;
                    case RawImage { Texture: null } window: // what it shows is behind the screen
                        window.Enabled = false;
                        break;
                    case ScrollView view:
                        list = view;
                        break;
                    // An object outside the scene can't be seen itself, so it is taken as the
                    // template for the list's rows.
                    case GameObject { Transform.Root.IsInScene: false } template:
                        row = template;
                        break;
                    case not (null or Component or Asset or string) when IsRecord(value):
                        Fill(value);
                        break;
                }
        if (list && row && row.Transform is RectTransform size && list.Content.ChildCount == 0)
            AddRows(list, size);
    }

    static bool IsRecord(object value) => value.GetType().IsDefined(typeof(RecordAttribute), true);

    static void AddRows(ScrollView list, RectTransform template)
    {
        // A template 92 high gives steps of 100: the third row lies at -200, and the content
        // becomes 1200 high, or as high as the list if that is more.
        var height = template.Size.Y + 8;
        var window = ((RectTransform)list.Transform).Size.Y;
        for (var i = 0; i < MostRows; i++)
        {
            var row = (RectTransform)EngineObject.Instantiate(template.GameObject, list.Content).Transform;
            row.AnchorMin = new(0, 1);
            row.AnchorMax = new(0, 1);
            row.Pivot = new(0, 1);
            row.AnchoredPosition = new(0, -i * height);
            Fill(row.GameObject);
        }
        list.Content.SizeDelta = list.Content.SizeDelta with { Y = Math.Max(window, MostRows * height) };
    }

    /// <summary>
    /// A string is a sequence too, but must stay whole; null comes out as a single null, which no
    /// case takes.
    /// </summary>
    static IEnumerable<object?> ValuesOf(object? value) =>
        value is IEnumerable many and not string ? many.Cast<object?>() : [value];

    static Sprite? Get(string name)
    {
        // The length of the name picks the icon, so a field gets the same one each time: "m_Icon"
        // has 6 characters, and 6 % 4 picks the ring.
        var isGrade = name.Contains("Grade", StringComparison.OrdinalIgnoreCase);
        return Content.Load<Sprite>(isGrade ? "UI/UI_Item/Item_icon_Bg_03_Rare" : icons[name.Length % icons.Length]);
    }

    /// <summary>"m_cMessageText" says "Message", and what counts something is a number.</summary>
    public static string Say(string field) => Number().IsMatch(field) ? "1,280" : Spell(Ornaments().Replace(field, ""));

    /// <summary>A name as words.</summary>
    public static string Spell(string name) =>
        Words().Replace(name, " ").Trim() is { Length: > 0 } said
            ? char.ToUpperInvariant(said[0]) + said[1..].ToLowerInvariant()
            : name;

    [GeneratedRegex("(?i)icon|img|image")]
    private static partial Regex Icon();

    [GeneratedRegex("(?i)count|price|point|value|level|cost|power|rank(?!ing)|percent|progress")]
    private static partial Regex Number();

    /// <summary>
    /// "m_txtTitle" becomes "Title". A c after "m_" goes only before a capital, so "m_card" keeps
    /// its own.
    /// </summary>
    [GeneratedRegex("^m_(c(?=[A-Z])|txt|text|btn|button|sz)?|^(txt|text|label|btn)(?=[A-Z])|(Text|Label|Button)$")]
    private static partial Regex Ornaments();

    /// <summary>
    /// Also matches the empty place between a small letter and a capital, so that Spell makes
    /// "Guild name" of "GuildName".
    /// </summary>
    [GeneratedRegex("_|(?<=[a-z])(?=[A-Z])")]
    private static partial Regex Words();
}
