using Engine.Input;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.App;

/// <summary>Asks a player who does nothing for half an hour whether to sign out.</summary>
public sealed class VezSessionManager : MonoSingleton<VezSessionManager>
{
    const uint Question = 200020079;

    readonly RecurringDialog m_question = new();
    float m_fCurrentSessionTime;
    bool m_bSessionCheck;
    Action? m_CallBack;

    /// <summary>After so many seconds of game time in which nothing was pressed, the player is asked.</summary>
    public float m_fSessionTime = 1800;

    /// <param name="callback">What the scene has to do before the player leaves that way.</param>
    public void StartSessionCheck(Action? callback = null)
    {
        m_fCurrentSessionTime = 0;
        m_bSessionCheck = true;
        m_CallBack = callback;
    }

    public void StopSessionCheck() => m_bSessionCheck = false;

    protected override void OnFrame()
    {
        if (!m_bSessionCheck)
            return;
        m_fCurrentSessionTime = Keys.AnyWentDown ? 0 : m_fCurrentSessionTime + Time.Delta;
        if (m_fCurrentSessionTime <= m_fSessionTime)
            return;
        m_fCurrentSessionTime = 0;
        m_question.Show(new()
        {
            message = TemplateExtension.GetText(Question),
            confirmAction = SceneChange,
            showCancelButton = true,
        });
    }

    /// <summary>Ends the session now.</summary>
    public void SceneChange()
    {
        VezGameSystem.LogOut();
        m_CallBack?.Invoke();
        VezGameSystem.Instance.RestartGame(); // waits, if the scene has begun a load of its own
    }
}
