using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>The steps that tests take through stages of the story.</summary>
public abstract class StoryJourney : Journey
{
    private protected static PlayerFsmLifeObject Fighter =>
        VezPlayerManager.Instance.GetMainPlayerScript<PlayerFsmLifeObject>()!;

    /// <summary>From the lobby into the stage that is next.</summary>
    private protected static void SetOut(Person player)
    {
        player.Click("WorldMap");
        player.Click("Story");
        StartStage(player);
    }

    /// <summary>From the story's popup until the hero can move.</summary>
    private protected static void StartStage(Person player)
    {
        player.Click("Start");
        player.WaitForScene(SceneType.GameScene);
        player.Click("Skip");
        player.WaitForPopup(PopupUIType.None);
    }

    /// <summary>The hero fights alone, whether or not its button is open yet.</summary>
    private protected static void FightUntil(Person player, string what, Func<bool> isSo)
    {
        VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_Skill;
        player.WaitFor(what, isSo, seconds: 300);
    }

    private protected static void AskToRise(Person player) => player.Click<ExtendedButton>("the button to rise again",
        button => button.GetBelow<Text>()?.Value == TemplateExtension.GetText(200020081));

    private protected static void Fall(Person player) => player.WaitFor("the hero's fall", () =>
    {
        Fighter.UnderFixedDmgAttack(Fighter, Fighter.Attr.MaxHP);
        return Fighter.IsDying();
    });
}
