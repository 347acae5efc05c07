namespace Game.UI.Account;

/// <summary>The events that a <see cref="TalkEventLauncher"/> can raise.</summary>
public enum eFuntionCall
{
    None = 0,
    OnPlayTutorialEndMovie = 1,
    OnNextStage = 2,
}
