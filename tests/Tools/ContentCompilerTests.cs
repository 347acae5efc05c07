/*
 * Checks that compiling does no more than it has to and survives mistakes. Compile returns how
 * many sources it worked on together with the mistakes, and Compiled reads back the output of one
 * source, or null if there is none. Each test begins with its own uncompiled folder and disposes
 * of it when done.
 */
namespace Tools.Tests;

public class ContentCompilerTests
{
    /// <summary>
    /// Six sources, of which five are compiled, because README.md is not content. Rank uses the
    /// cell Star, which is the dependency that the tests pull on.
    /// </summary>
    readonly ProjectFolder project = new(
        ("Theme.xml", "<Theme/>"),
        ("Cells/Star.xml", "<Cell><Object/></Cell>"),
        ("UI/Rank.xml", "<Object><Use cell='Star'/></Object>"),
        ("UI/Plain.xml", "<Object/>"),
        ("UI/Notes.txt", "notes"),
        ("UI/README.md", "for people"));

    [Theory]
    [InlineData("UI/Notes.txt", "other notes", 1)]
    [InlineData("UI/Plain.xml", "<Object name='x'/>", 1)]
    [InlineData("Cells/Star.xml", "<Cell><Object name='x'/></Cell>", 2)] // with the tree that uses it
    [InlineData("Theme.xml", "<Theme><Color name='a' value='#000000'/></Theme>", 4)]
    [InlineData("UI/README.md", "for others", 0)]
    public void Only_what_changed_or_uses_it_is_compiled_again(string source, string text, int count)
    {
        using (project)
        {
            Assert.Equal((5, ""), project.Compile());
            Assert.Equal((0, ""), project.Compile());
            project.Write(source, text);
            Assert.Equal((count, ""), project.Compile());
            Assert.Equal((0, ""), project.Compile());
            Assert.Equal(count == 0 ? null : text, project.Compiled(source));
        }
    }

    [Fact]
    public async Task Two_who_begin_at_once_share_the_work()
    {
        using (project)
        {
            var both = await Task.WhenAll(Task.Run(project.Compile), Task.Run(project.Compile));
            // Either task may be the one that does the work, so the pairs are sorted by count
            // before they are compared.
            Assert.Equal([(0, ""), (5, "")], both.Order());
        }
    }

    [Fact]
    public void A_mistake_leaves_what_the_game_had_until_it_is_mended()
    {
        using (project)
        {
            project.Compile();
            project.Write("Cells/Star.xml", "<Cell>\n<Objekt/></Cell>");
            // The second round shows that a failed source is not taken for done: Star and Rank are
            // tried again, and the mistake is told again.
            for (var i = 0; i < 2; i++)
                Assert.Equal((2, "Cells/Star.xml:2: there is no component Objekt (did you mean Object?)"), project.Compile());
            Assert.Equal("<Cell><Object/></Cell>", project.Compiled("Cells/Star.xml"));
            project.Write("Cells/Star.xml", "<Cell>\n<Object/></Cell>");
            Assert.Equal((2, ""), project.Compile());
            Assert.Equal("<Cell>\n<Object/></Cell>", project.Compiled("Cells/Star.xml"));
        }
    }

    [Fact]
    public void A_source_that_is_gone_takes_its_output_with_it_and_is_missed_by_those_who_use_it()
    {
        using (project)
        {
            project.Compile();
            project.Delete("Cells/Star.xml");
            project.Delete("UI/Notes.txt");
            // Only Rank is worked on, since it has lost its cell. Sources that are gone don't
            // count.
            Assert.Equal((1, "UI/Rank.xml:1: there is no cell Star"), project.Compile());
            Assert.Null(project.Compiled("Cells/Star.xml"));
            Assert.Null(project.Compiled("UI/Notes.txt"));
        }
    }

    [Fact]
    public void A_file_of_an_unknown_kind_is_a_mistake()
    {
        using (project)
        {
            project.Write("UI/Icon.psd", "");
            // The five good sources are compiled all the same, and the unknown one is not counted.
            Assert.Equal((5, "UI/Icon.psd:1: nothing here can turn a .psd file into content"), project.Compile());
        }
    }
}
