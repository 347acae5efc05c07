using Engine.Core;

namespace Tools.Tests;

public class ContentCheckerTests
{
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
        Assert.Equal(
        [
            "UI/Bad.xml:2: Shelf.Top has no GameObject; write wire=\"Top\" at one, or make the field nullable",
            "UI/Bad.xml:2: Shelf.Rows[1].Left has no Transform; write wire=\"Left\" at one, or make the field nullable",
        ], project.Check());
    }

    [Fact]
    public void Copies_must_inherit_what_content_wrote()
    {
        using var project = new ProjectFolder(("UI/A.xml", "<Object><Jar Kept='1' Lost='0'/><Jar Lost='2'/><Jar Lost='3'/></Object>"));
        Assert.Equal(["UI/A.xml:1: copies of a Jar lose its Lost: mark the field behind it with [Content]"], project.Check());
    }

    sealed class Jar : Component
    {
        int lost;

        public int Kept { get; set; }
        public int Lost { get => lost; set => lost = value; }
    }
}
