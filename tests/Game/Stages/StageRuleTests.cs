using Engine.Core;
using Game.Stage;

namespace Game.Tests;

public sealed class StageRuleTests : IDisposable
{
    const string Start = """<Use cell="Stage/Start"/>""";
    const string Boss = """<Use cell="Stage/Boss" pos="0 0 60"/>""";

    readonly GameFixture game = GameFixture.Whole();

    public StageRuleTests() => Tables.ReadAll();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("Fine", Start, "1001", Boss, null)]
    [InlineData("Zarn_Fine", Start, "1001", Boss, "its fights bring nobody")]
    [InlineData("Fine", "<Hall/>", "1001", Boss, "one StartPoint")]
    [InlineData("Fine", Start, "0", Boss, "a phase without monsters")]
    [InlineData("Fine", Start, "1001, 1501", Boss, "never counted")]
    [InlineData("Fine", Start, "1001, 1801", Boss, "a trigger of its own")]
    [InlineData("Fine", Start, "1001", "", "end with one boss")]
    [InlineData("Fine", Start, "1081", Boss, "end with one boss")]
    [InlineData("Fine", Start, "1211, 1201", "", "its last form in the next phase")]
    [InlineData("Fine", Start, "1001", Boss + """<AutoModePathRoot name="AutoModePath" Points="0 0, 0 8"/>""", "does not lead through")]
    [InlineData("Fine", Start, "1001", Boss + """<Ground Area="20" Size="20 2" pos="0 0 44"/>""", "within reach")]
    public void The_check_names_what_would_keep_a_stage_from_ending(string name, string start, string who, string last, string? fault)
    {
        File.WriteAllText(Path.Combine(game.Folder, name + ".xml"), $"""
            <Use cell="Stage/Plan">
              {start}
              <Use cell="Stage/Fight" pos="0 0 30"><Use cell="Stage/Wave" Who="{who}"/></Use>
              {last}
            </Use>
            """);

        var faults = LayoutChecks.FindFaults(Content.Load<GameObject>(name)!, endsWithBoss: true);

        if (fault == null)
            Assert.Empty(faults);
        else
            Assert.Contains(faults, found => found.Contains(fault));
    }

    [Fact]
    public void A_wave_brings_only_monsters_that_there_are()
    {
        var wave = new GameObject("Wave").Add<Stage.Wave>();
        wave.Who = ["2x1001", "777", "two"];
        var report = new ContentReport();

        Stage.Wave.NamesMonsters(wave, report);

        Assert.Collection(report.Breaches,
            breach => Assert.Contains("\"two\"", breach),
            breach => Assert.Contains("no monster 777", breach));
    }

    [Theory]
    [InlineData("Pirate", "", 0f, null)]
    [InlineData("Pirate", "", -2f, "lies in the sea")]
    [InlineData("Pirate", """ dry="true" """, -2f, null)]
    [InlineData("Light", """ dry="true" """, 0f, "can't leave")]
    [InlineData("Light", """ without="Lighthouse" """, 0f, "no Lighthouse")]
    public void The_check_names_what_does_not_fit_a_land_in_which_it_is_played(string land, string settings, float height, string? fault)
    {
        File.WriteAllText(
            Path.Combine(game.Folder, "Fine.xml"),
            $"""<Use cell="Stage/Plan"{settings}>{Start}<Hall pos="0 {height} 30"/></Use>""");
        var plan = Content.Load<GameObject>("Fine")!.GetBelow<StagePlan>(inactive: true)!;

        var faults = LayoutChecks.FindFaults(plan, LayoutChecks.FindLand($"Scene_{land}")!);

        if (fault == null)
            Assert.Empty(faults);
        else
            Assert.Contains(fault, Assert.Single(faults));
    }
}
