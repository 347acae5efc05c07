using Engine.Movies;
using Game.App;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Tables;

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

    /// <summary>The hero's own last scene of the battle.</summary>
    public override void OnPlayTutorialEndMovie()
    {
        var prefix = Actors.GetMainPlayerType() switch
        {
            CharacterConstant.SINA or CharacterConstant.SHADOW => "Event_Sina",
            CharacterConstant.RAI or CharacterConstant.WISE => "Event_Rai",
            _ => "Event_Resiak",
        };
        Actors.SetForceBIdleStatePlayer();
        VezEventSceneManager.Instance.StopAllPlayingScene();
        Screens.HidePopupUI(PopupUIType.MovieTalkUI);
        if (VezEventSceneManager.Instance.LoadEventScene(prefix + "_Tutorial_CUT") is { } scene)
            scene.PlayScene(false);
    }

    /// <param name="szFileName">There is only one movie here.</param>
    public override void OnPlayMovie(string szFileName)
    {
        VezSoundManager.Instance.StopBGM(0.5f); // it brings its own
        // The farewell has darkened all that is drawn, and the movie is drawn, too.
        VezRendererManager.GetEnvironment()?.ChangeOutputColorIntensity(1, 0);
        m_cMediaPlayer.File = "Tutorial_End";
        m_cMediaPlayer.Play();
        MovieTalkPopupUI.Open(Subtitles);
        Bus?.OnChangePlayerHP(1, 1);
        Screens.ShowCanvasGroup(CanvasGroupType.Tutorial);
        m_goSkipButton.SetActive(true);
    }

    void OnEnd()
    {
        m_goSkipButton.SetActive(false);
        Screens.HidePopupUI(PopupUIType.MovieTalkUI);
        VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
    }
}
