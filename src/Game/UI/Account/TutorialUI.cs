using Engine.Movies;
using Game.App;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>How the first battle ends: with a movie, and after that in the lobby.</summary>
public sealed class TutorialUI : UIEventMessageHandler
{
    const uint Subtitles = 321000000;

    public MoviePlayer m_cMediaPlayer;
    public ExtendedButton m_goSkipButton;

    protected override void OnCreate()
    {
        m_goSkipButton.SetActive(false);
        m_goSkipButton.AddListener(m_cMediaPlayer.Skip);
        m_cMediaPlayer.Ended.Add(OnEnd);
    }

    /// <param name="szFileName">There is only one movie here.</param>
    public override void OnPlayMovie(string szFileName)
    {
        m_cMediaPlayer.File = "Tutorial_End";
        m_cMediaPlayer.Play();
        VezProxyManager.GetGameProxy()?.ShowPopupUI(PopupUIType.MovieTalkUI, Subtitles);
        VezProxyManager.GetGameProxy()?.OnChangePlayerHP(1, 1);
        VezUIManager.Instance.ShowCanvasGroup(CanvasGroupType.Tutorial);
        m_goSkipButton.SetActive(true);
    }

    void OnEnd()
    {
        m_goSkipButton.SetActive(false);
        VezUIManager.Instance.HidePopupUI(PopupUIType.MovieTalkUI);
        VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
    }
}
