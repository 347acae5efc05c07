using Engine.Core;
using Engine.Movies;
using Game.App;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>Shows how it all began once more, over the lobby.</summary>
public sealed class OpeningReplay : Component
{
    public const uint Subtitles = 320000000;

    [Content] MoviePlayer m_cMediaPlayer;

    protected override void OnCreate() => m_cMediaPlayer.Ended.Add(OnEnd);

    public void Play()
    {
        GameObject.SetActive(true);
        VezSoundManager.Instance.StopBGM(0.5f);
        m_cMediaPlayer.File = "Intro";
        m_cMediaPlayer.Play();
        VezProxyManager.GetGameProxy()?.ShowHighPopupUI(PopupUIType.MovieTalkUI, Subtitles);
    }

    public void OnSkipButton() => m_cMediaPlayer.Skip();

    /// <summary>The back key closes the subtitles, and means the movie.</summary>
    protected override void OnFrame()
    {
        if (!VezUIManager.Instance.FindActivePopupUI(PopupUIType.MovieTalkUI))
            m_cMediaPlayer.Skip();
    }

    void OnEnd()
    {
        GameObject.SetActive(false);
        VezUIManager.Instance.HidePopupUI(PopupUIType.MovieTalkUI);
        VezSoundManager.Instance.PlayBGM("Lobby");
    }
}
