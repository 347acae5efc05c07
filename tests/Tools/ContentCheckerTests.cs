/*
 * Writes small projects into a ProjectFolder and compares what Check says about them, mostly as
 * the complete list, so one complaint too many fails a test just as a missing one does. Each
 * complaint begins with the file and line it is about. The nested components Shelf, Jar and Board
 * exist so that the content written here can use them by name. Where the order of complaints
 * doesn't matter, they are sorted by ordinal value before the comparison.
 */
using Engine.Core;
using Game.UI.Framework;
using Tools.Scaffold;

namespace Tools.Tests;

public class ContentCheckerTests
{
    /// <summary>
    /// Holds one field of each kind that the wiring rule tells apart. Top and Left are not nullable
    /// and must be wired, while Optional and Right may stay empty.
    /// </summary>
    sealed class Shelf : Component
    {
        [Record]
        public class Row
        {
            public Transform Left;
            public Transform? Right;
        }

        public GameObject Top;
        public Component? Optional;
        public List<Row> Rows = [];
        /// <summary>
        /// Private, but marked as content, so it can be wired like the public fields. Several
        /// objects may wire it, and each becomes an element.
        /// </summary>
        [Content] Transform[] feet;

        public int Count => feet.Length;
    }

    [Fact]
    public void Wires_that_a_component_needs_must_be_there()
    {
        using var project = new ProjectFolder(
            ("Cells/Shelf.xml", "<Cell><Shelf/></Cell>"), // whoever uses it can still wire it
            ("UI/Bad.xml", """
                <Object>
                  <Use cell="Shelf">
                    <Object record="Rows" wire="Left, feet"/>
                    <Object record="Rows"/>
                  </Use>
                  <Use cell="Shelf">
                    <Object wire="Top, feet"/>
                    <Object wire="feet"/>
                  </Use>
                </Object>
                """));
        // In the first Shelf nothing wires Top, and the second of its two rows has no Left. The
        // second Shelf has all it needs: its Rows are empty, and an empty list is no breach.
        Assert.Equal(
        [
            "UI/Bad.xml:2: Shelf.Top has no GameObject; write wire=\"Top\" at one, or make the field nullable",
            "UI/Bad.xml:2: Shelf.Rows[1].Left has no Transform; write wire=\"Left\" at one, or make the field nullable",
        ], project.Check());
    }

    [Fact]
    public void Sounds_need_a_slider_and_a_name_of_their_own()
    {
        // Both folders get the same text, so the name hit is taken twice. FX is accepted as a
        // category, and Lands is not.
        const string sound = "<Sounds><Sound name='hit'><Play/></Sound></Sounds>";
        using var project = new ProjectFolder(
            ("Main.xml", "<AudioController Folders='Sound'/>"),
            ("Sound/FX.sound", sound),
            ("Sound/Lands.sound", sound));
        project.Compile();
        // Ordinal order puts capitals before small letters, so Lands comes before hit.
        Assert.Equal(
        [
            "Main.xml:1: Lands is no category of sounds",
            "Main.xml:1: hit is in Sound/FX and in Sound/Lands; the two would take turns",
        ], project.Check().Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Lists_sounds_and_clips_name_what_there_is()
    {
        // Each kind of content has a good entry beside the bad one: Pipkin beside Marlowe's 3x, a
        // player with a Lid beside one without, and click beside clack. Only the bad ones may be
        // named.
        using var project = new ProjectFolder(
            ("Players.json", """
                [
                  { "Name": "Pipkin", "Hero": "SINA", "Level": 2, "Country": "GB" },
                  { "Name": "Marlowe", "Hero": "SINA", "Level": 3x, "Country": "FR" }
                ]
                """),
            ("Sound/FX.sound", "<Sounds><Sound name='click'><Play/></Sound></Sounds>"),
            ("UI/Opens.clip", "<Clip length='1'><Track on='Lid' scale='0 1 1 1'/></Clip>"),
            ("UI/Box.xml", """
                <Object>
                  <StatePlayer><Object record="States" Name="Opens" Clip="UI/Opens"/><Object name="Lid"/></StatePlayer>
                  <StatePlayer><Object record="States" Name="Opens" Clip="UI/Opens"/></StatePlayer>
                  <WindowSound Opens="click" Closes="clack"/>
                </Object>
                """));
        project.Compile();
        // Entries of a list are counted from 0, so [1] is Marlowe.
        Assert.Equal(
        [
            "Players.json:3: [1].Level: 'x' is an invalid end of a number. Expected a delimiter.",
            "UI/Box.xml:3: Opens moves Lid, and there is no such object here",
            "UI/Box.xml:4: there is no sound clack (did you mean click?)",
        ], project.Check().Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Copies_must_inherit_what_content_wrote()
    {
        using var project = new ProjectFolder(
            ("UI/A.xml", "<Object><Jar Kept='1' Lost='0'/><Jar Lost='2'/><Jar Lost='3'/></Object>"));
        // The second and third Jar both set a Lost that a copy would not carry over, yet the
        // complaint comes once. Kept draws none.
        Assert.Equal(["UI/A.xml:1: copies of a Jar lose its Lost: mark the field behind it with [Content]"], project.Check());
    }

    /// <summary>
    /// Kept is an automatic property and is inherited by copies. Lost keeps its value in a private
    /// field without [Content], and that value is what a copy would miss.
    /// </summary>
    sealed class Jar : Component
    {
        int lost;

        public int Kept { get; set; }
        public int Lost { get => lost; set => lost = value; }
    }

    [Fact]
    public void Popups_stand_where_the_game_looks_for_them_and_fill_their_panel()
    {
        const string buttons = "<Text wire='m_cMessageText'/>";
        // The first popup is at its expected place and fills its panel, so it must not be
        // mentioned. Lost breaks three rules at once: where it is stored, how it fills, and its
        // second SortingOrder. The 99 before it is the highest value allowed.
        using var project = new ProjectFolder(
            ("UI/MessagePopup/Panel(ConfirmMessage).xml", $"<ConfirmMessagePopupUI fill='0'>{buttons}</ConfirmMessagePopupUI>"),
            ("UI/Board.xml", "<Board fill='0'/>"),
            ("UI/Lost.xml", $"""
                <ConfirmMessagePopupUI center='100 100'>
                  {buttons}
                  <Canvas OverrideSorting="true" SortingOrder="99"/>
                  <Canvas OverrideSorting="true" SortingOrder="100"/>
                </ConfirmMessagePopupUI>
                """));
        Assert.Equal(
        [
            "UI/Board.xml:1: nobody can open Board: UtilPopupUI names no template for None",
            "UI/Lost.xml:1: ConfirmMessagePopupUI has to fill its panel; write fill=\"0\"",
            "UI/Lost.xml:1: ConfirmMessagePopupUI is MsgConfirm, "
                + "whose template is looked for at UI/MessagePopup/Panel(ConfirmMessage)",
            "UI/Lost.xml:4: SortingOrder 100 is out of range: the popup above begins at 100, so stay between 0 and 99",
        ], project.Check().Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// Answers None, a type for which no template is named. It fills its panel, so that is the one
    /// thing left to complain about.
    /// </summary>
    sealed class Board : UIPopup
    {
        public override PopupUIType GetPopupUIType() => PopupUIType.None;
    }

    [Fact]
    public void Players_read_screens_in_their_own_language()
    {
        // The same "Buy" stands in the gallery and in the shop, and only the shop is blamed. The
        // complaint points at the Use that supplies the words, not at the cell that shows them.
        // "III" passes as well.
        using var project = new ProjectFolder(
            ("Cells/Sign.xml", "<Cell text=''><Text Words='{text}'/></Cell>"),
            ("UI/Gallery/Signs.xml", "<Object fill='0'><Use cell='Sign' text='Buy'/></Object>"),
            ("UI/Shop.xml", """
                <Object fill="0">
                  <Use cell="Sign" text="III"/>
                  <Use cell="Sign" text="Buy"/>
                </Object>
                """));
        Assert.Equal(
            ["UI/Shop.xml:3: every language would show \"Buy\": put it into Template/Text, and its number here"],
            project.Check());
    }

    [Fact]
    public void A_dot_names_addresses_that_exist()
    {
        using var project = new ProjectFolder(("UI/Dots.xml", """
            <Object>
              <LobbyAlram m_addresses="hero_core, Mail"><Object wire="m_goBadge"/></LobbyAlram>
              <LobbyAlram m_addresses="Mail, Hero_Skills"><Object wire="m_goBadge"/></LobbyAlram>
            </Object>
            """));
        // The names in a list are judged one by one, so the Mail beside the wrong name is not
        // reported.
        Assert.Equal(["UI/Dots.xml:3: there is no badge Hero_Skills (did you mean Hero_Skill?)"], project.Check());
    }

    [Fact]
    public void A_scaffold_is_a_template_without_mistakes()
    {
        const string path = "UI/MessagePopup/Panel(ConfirmMessage)";
        var text = new TemplateWriter().Write(typeof(ConfirmMessagePopupUI));
        Assert.Contains("wire=\"m_buttonConfirm\"", text);
        using var project = new ProjectFolder((path + ".xml", text));
        // The template is checked against the project's real cells and theme, which have to be
        // copied in because the folder starts out with the template alone.
        foreach (var cell in Directory.GetFiles(Path.Combine(Project.Here.Sources, "Cells"), "*.xml"))
            project.Write("Cells/" + Path.GetFileName(cell), File.ReadAllText(cell));
        project.Write("Theme.xml", File.ReadAllText(Path.Combine(Project.Here.Sources, "Theme.xml")));
        // Counts only breaches in the template itself, not those in the copied cells. Missing
        // sprites and untranslated words are let pass.
        Assert.DoesNotContain(project.Check(), breach =>
            breach.StartsWith(path, StringComparison.Ordinal)
            && !breach.Contains("no Sprite")
            && !breach.Contains("every language"));

        // Misspells the field after the clean check, to show that the check does look at the wires
        // of a scaffold.
        project.Write(path + ".xml", text.Replace("m_buttonConfirm", "m_buttonConfrim"));
        const string hint = "nothing around has a field m_buttonConfrim (did you mean m_buttonConfirm?)";
        Assert.Contains(project.Check(), breach => breach.EndsWith(hint, StringComparison.Ordinal));
    }
}
