using Engine.Core;
using Engine.Movies;
using Game.App;
using Game.UI.Framework;
using Game.UI.InGame;

namespace Game.UI.Account;

/// <summary>Shows how it all began once more, over the lobby. However it ends, the lobby gets its music back.</summary>
public sealed class OpeningReplay : EventMessageHandler
{
    public const uint Subtitles = 320000000;

    [Content] MoviePlayer m_cMediaPlayer;

    protected override void OnCreate() => m_cMediaPlayer.Ended.Add(() => GameObject.SetActive(false));

    public void Play()
    {
        GameObject.SetActive(true);
        VezSoundManager.Instance.StopBGM(0.5f);
        m_cMediaPlayer.File = "Intro";
        m_cMediaPlayer.Play();
        MovieTalkPopupUI.OpenHigh(Subtitles);
    }

    public void OnSkipButton() => m_cMediaPlayer.Skip();

    public override void OnInputEscape() => m_cMediaPlayer.Skip();

    protected override void OnDisconnect()
    {
        Screens.HidePopupUI(PopupUIType.MovieTalkUI);
        VezSoundManager.Instance.PlayBGM("Lobby");
    }
}
