using Engine.Core;
using Game.App;
using Game.Stage;
using Game.UI.Framework;

namespace Game.UI.Modes;

/// <summary>
/// The buttons below a result; a template has those that its mode needs. Where they lead is up to the scene's rules.
/// </summary>
public sealed class ResultModule : BaseUIModule
{
    [Content] public ExtendedButton? m_cNext, m_cRetry, m_cToContents, m_cToLobby, m_cToStopRetry, m_cMainQuest;

    static BaseContentFunction? Rules => VezSceneManager.CurrentScene?.contentFuntion;

    IEnumerable<(ExtendedButton? Button, Action Click)> Buttons =>
    [
        (m_cNext, static () => Rules?.OnClickEventToNextStageInfo()),
        (m_cRetry, static () => Rules?.OnClickEventToRetry()),
        (m_cToLobby, static () => Rules?.OnClickEventToLobby()),
        (m_cToContents, static () => Rules?.OnClickEventToContents()),
        (m_cToStopRetry, OnClickStopContinue),
        (m_cMainQuest, static () => Rules?.OnClickMainQuest()),
    ];

    protected override void ConnectEventListener()
    {
        SetBtnEvent();
        SetBtnText();
    }

    protected override void DisConnectEventListener() => SetBtnClear();

    void SetBtnEvent()
    {
        foreach (var (button, click) in Buttons)
            button?.AddListener(click);
    }

    void SetBtnText()
    {
        if (Rules is { ResultContentStringID: > 0 and var words })
            m_cToContents?.SetText(words);
    }

    void SetBtnClear()
    {
        foreach (var (button, click) in Buttons)
            button?.RemoveListener(click);
    }

    /// <summary>There is no next stage to offer.</summary>
    public void SetBtn_LastStage() => m_cNext.Show(false);

    /// <summary>While stages follow each other, stopping that takes the place of playing once more.</summary>
    public void SetBtn_IsSeccess(bool isSecccess)
    {
        m_cToLobby.Show(true);
        m_cRetry.Show(!Now.IsConsecutivePlaying);
        m_cToStopRetry.Show(Now.IsConsecutivePlaying);
    }

    public void OnClickStopContinue()
    {
        Rules?.OnClickEventToStopRetry();
        m_cToStopRetry.Show(false);
        m_cRetry.Show(true);
    }

    public void ActiveBtnMainQuest()
    {
        var isDone = MyHero.IsClearMainQuest();
        m_cMainQuest.Show(isDone);
        if (isDone && m_cMainQuest)
            Now.StopConsecutivePlay();
    }

    /// <summary>No result has come, and nothing follows from it.</summary>
    public void ShowOnlyLobby()
    {
        Now.StopConsecutivePlay();
        OnEnter();
        foreach (var (button, _) in Buttons)
            button.Show(button == m_cToLobby);
    }
}
