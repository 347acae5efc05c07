using Game.Battle;
using Game.Model;
using Game.Net;
using Game.UI.Framework;
using Rules.Model;

namespace Game.App;

/// <summary>
/// What screens and fighters reach for all the time: each by this name alone, everywhere in the game.
/// </summary>
public static class AtHand
{
    /// <summary>Tells the screens what has happened. None before the start and after the end of the game.</summary>
    public static GameProxy? Bus => VezProxyManager.GetGameProxy();

    /// <summary>Opens popups, closes them, and knows which is on top.</summary>
    public static VezUIManager Screens => VezUIManager.Instance;

    /// <summary>Asks the server. None before the start.</summary>
    public static WebNet? Web => VezNetworkManger.Web;

    /// <summary>The hero that is played, as the server has told of it.</summary>
    public static HeroData MyHero => VezDataManager.Hero;

    /// <summary>What is played, and what one screen hands to the next.</summary>
    public static GameData Now => VezDataManager.GameData;

    /// <summary>Whoever is there, in battles and in the lobby.</summary>
    public static VezPlayerManager Actors => VezPlayerManager.Instance;

    public static VezTutorialManager Tutorials => VezTutorialManager.Instance;
}
