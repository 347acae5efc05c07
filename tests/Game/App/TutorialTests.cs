using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Tests;

public sealed class TutorialTests : IDisposable
{
    const TutoTermsType Start = TutoTermsType.LOBBY_ENTER, End = TutoTermsType.SCENE_END;

    readonly GameFixture game = new();

    public TutorialTests()
    {
        game.PlayToTitle();
        TableRows.Fill(Tables.Tutorial, Step(100, 10, 0, 0), Step(101, 10, 100, 1), Step(200, 20, 0, 3));

        static TutorialInfo Step(uint id, int group, uint before, int completes) => new()
        {
            m_uID = id, m_iGroupID = group, m_uPreID = before, m_iGroupComplete = completes,
            m_eStartCheck = Start, m_szTutoStartParam = "0", m_eEndCheck = End,
        };
    }

    public void Dispose() => game.Dispose();

    static VezTutorialManager Tutorials => VezTutorialManager.Instance;

    [Fact]
    public void Steps_follow_each_other_one_at_a_time_until_their_group_is_complete()
    {
        Assert.False(Tutorials.CheckStartTutorial(101, Start, "0")); // not before 100
        Assert.False(Tutorials.CheckStartTutorial(100, Start, "1"));
        Assert.False(Tutorials.CheckStartTutorial(100, End, "0"));
        Assert.True(Tutorials.CheckStartTutorial(100, Start, "0"));
        Assert.False(Tutorials.CheckStartTutorial(200, Start, "0")); // one runs

        Assert.Equal(0, Tutorials.CheckEndTutorial(100, Start, true));
        Assert.Equal(10, Tutorials.CheckEndTutorial(100, End, true));
        Assert.False(Tutorials.CheckStartTutorial(100, Start, "0")); // once is enough
        Assert.True(Tutorials.CheckStartTutorial(101, Start, "0"));
        Assert.False(Tutorials.IsCompleteTutorialGroup(10));
        Tutorials.CheckEndTutorial(101, End, true);
        Assert.True(Tutorials.IsCompleteTutorialGroup(10));
    }

    [Fact]
    public void A_login_brings_what_the_server_knows()
    {
        Tutorials.CheckStartTutorial(100, Start, "0");
        Tutorials.ReSetCompleteTutorial();
        Tutorials.SetCompleteTutorialGroupFromServer(20);
        Assert.False(Tutorials.IsTutorialOngoing());
        Assert.True(Tutorials.IsCompleteTutorialGroup(20));
        Assert.False(Tutorials.CheckStartTutorial(200, Start, "0"));

        Tutorials.SetForcCompleteTutorialGroup(101, 15, false);
        Assert.True(Tutorials.IsCompleteTutorialGroup(10));
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(0f)] // it ends in the frame in which it began
    public void What_a_step_lifts_above_the_block_goes_back_as_it_was(float seconds)
    {
        var screen = VezUIManager.Instance.GetMainUI<BaseMainUI>()!.Transform;
        var row = RectTransform.Create("Row", screen).GameObject.Add<Row>();
        var buttons = Array.ConvertAll(["A", "B", "C"], name => RectTransform.Create(name, row.Transform));
        var canvas = buttons[1].GameObject.Add<Canvas>();
        var step = Tables.Tutorial.FindContext(100)!;
        step.m_szTutoUIPrefab = "Row/B";
        step.m_szStartHideUIPrefab = "Row/A,Row/C";
        step.m_szEndShowUIPrefab = "Row/C";

        Tutorials.CheckStartTutorial(100, Start, "0");
        game.World.Play(seconds);
        Assert.Equal((true, seconds > 0), (Tutorials.IsTutorialFocusing(), buttons[1].Find("Tutorial_Arrow") != null));

        Tutorials.CheckEndTutorial(100, End, true);
        game.World.Play(1);
        Assert.False(Tutorials.IsTutorialFocusing());
        Assert.Equal((row.Transform, 1, 0), (buttons[1].Parent, buttons[1].SiblingIndex, buttons[1].ChildCount));
        Assert.Equal((true, false), (row.Enabled, canvas.OverrideSorting));
        Assert.Equal([false, true, true], buttons.Select(button => button.GameObject.ActiveSelf));
    }
}
