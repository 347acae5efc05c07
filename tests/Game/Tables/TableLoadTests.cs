using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Tests;

public sealed class TableLoadTests : IDisposable
{
    readonly World world = new();
    readonly TableFolder files = new TableFolder().WriteAll();
    readonly List<string> errors = [];

    public TableLoadTests() => Log.Written += Note;

    void Note(Severity level, string text, Exception? exception)
    {
        if (level == Severity.Error)
            errors.Add(text);
    }

    public void Dispose()
    {
        Log.Written -= Note;
        world.Dispose();
        files.Dispose();
    }

    [Fact]
    public void All_tables_are_read_over_some_frames()
    {
        var label = RectTransform.Create("Label").GameObject.Add<Text>();
        label.Words = "0";
        var manager = App.TableLoader.Instance;
        manager.StartAsyncLoad();
        List<int> counts = [manager.CurrentLoadCount];
        while (!manager.IsDoneLoad && counts.Count < 100)
        {
            world.Step(1 / 30f);
            counts.Add(manager.CurrentLoadCount);
        }

        Assert.All(counts.Skip(1).Zip(counts), frame => Assert.InRange(frame.First - frame.Second, 1, 8));
        Assert.Equal(Tables.TemplateCount, counts[^1]);
        Assert.Equal(1, manager.TotalLoadProgress);
        for (var type = eTemplateType.eActiveOption; type < eTemplateType.eMax; type++)
            Assert.False(Tables.GetTemplate(type)!.IsEmpty(), type.ToString());
        Assert.Equal("x", TemplateExtension.GetText(0));
        Assert.Equal("x", label.Value); // it was there before its words
    }

    [Fact]
    public void A_bad_table_is_named_and_ends_the_start_instead_of_holding_it_up()
    {
        files.Write("QuestTemplate", 1, "cut");
        new GameObject("Bus").Add<App.VezProxyManager>().GameObject.Add<ModelDialogs>();
        var manager = App.TableLoader.Instance;
        manager.StartAsyncLoad();
        for (var i = 0; i < 50; i++)
            world.Step(1 / 30f);

        Assert.Equal((eTemplateType.eQuest, false), (manager.CurrentLoadTemplate, manager.IsDoneLoad));
        Assert.Contains(errors, text => text.Contains("QuestTemplate: the file ends inside a row"));
        Assert.Contains(errors, text => text.Contains("The game's data can't be read"));
    }
}
