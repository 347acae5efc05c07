using Engine.UI;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Model;
using Rules.Tables;
using Tools.Bench.Battle;

namespace Playthrough.Tests;

/// <summary>What heroes say by themselves in a fight.</summary>
public sealed class SpokenTests : StoryJourney
{
    static SmallTalkUI? Panel => Person.Seen<SmallTalkUI>().FirstOrDefault();

    static TalkboxHUD? Bubble => Person.Seen<TalkboxHUD>().FirstOrDefault();

    [Theory]
    [InlineData(CharacterConstant.RESIAK, SystemLanguage.English)]
    [InlineData(CharacterConstant.SINA, SystemLanguage.Korean)]
    [InlineData(CharacterConstant.RAI, SystemLanguage.English)]
    public void A_hero_has_a_word_for_where_it_comes_and_another_for_a_narrow_win(CharacterConstant kind, SystemLanguage language)
    {
        var player = Begin($"{kind}", kind, language, "setstory 5", "setlevel 40");
        foreach (var silence in Tables.IngameTalk.IngameTalkInfoCollection.Where(talk => talk.m_uResiakScriptTGIDRef == 0))
            silence.m_iChance = 0;
        SetOut(player);
        player.WaitFor("a word", () => Panel);
        Assert.False(VezUIManager.Instance.FindActivePopupUI(PopupUIType.InGameStartUI));
        player.Watch(2.5f);
        player.ShootNow("arrival");
        Assert.NotEmpty(Panel!.GetBelow<Text>()!.Value);

        Fighter.UnderFixedDmgAttack(Fighter, Fighter.Attr.MaxHP * 9 / 10);
        VezStageManager.Instance.SetEndStage(true, 0);
        player.WaitFor("another word", () => Bubble);
        player.Watch(1);
        player.ShootNow("won");
        Assert.NotEmpty(Bubble!.GetBelow<Text>()!.Value);
        player.WaitForPopup(PopupUIType.InGameStoryResultUI);
    }

    [Fact]
    public void Allies_are_greeted()
    {
        var player = Begin("Ally");
        Trial.SignIn(6, CharacterConstant.RESIAK, share: 3);
        Trial.Open(6, eAutoMode.Mode_None);
        player.WaitFor("the stage", () =>
        {
            Trial.SkipTalk();
            return Trial.HasBegun
                && !VezUIManager.Instance.ReservedTalkPopup
                && VezUIManager.Instance.GetActivePopup() == PopupUIType.None;
        });
        Fighter.SetForcePosition(Person.Seen<Reinforcement>().Single().Transform.Position);
        player.WaitFor("a greeting", () => Bubble);
        player.Watch(0.8f);
        player.ShootNow("greeting");
        Assert.NotEmpty(Bubble!.GetBelow<Text>()!.Value);
    }
}
