using Engine.Core;
using Engine.UI;
using Game.Stage;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>What the stage asks for, how far that has come, and how the one is who is guarded.</summary>
public sealed class TaskPanelUI : UIEventMessageHandler
{
    const float SecondsBetweenLooks = 0.2f;

    [Content] GameObject m_goPanel;
    [Content] Text m_txtTask, m_txtCount;
    [Content] Image m_imgProgress;
    StageTask? task;
    int shown;
    float wait;

    /// <summary>Shows the panel for a task; without one it stays away.</summary>
    public void SetTask(StageTask? stageTask)
    {
        task = stageTask;
        shown = -1;
        wait = 0;
        m_goPanel.SetActive(task != null);
        m_txtTask.Value = task?.Words ?? "";
        m_txtCount.Value = "";
    }

    public override void OnGameClear(bool bClear) => m_goPanel.SetActive(false);

    protected override void OnFrame()
    {
        if (task == null || (wait -= Time.Delta) > 0)
            return;
        wait = SecondsBetweenLooks;
        m_imgProgress.FillAmount = task.Progress;
        var ward = Actors.Ward;
        if (!ward && !task.Counts)
            return;
        // The words are made anew only when somebody has been hurt or has fallen.
        var count = ward
            ? (int)MathF.Ceiling(ward.Attr.GetHPRate() * 100)
            : VezSpawnManager.Instance.KillMonsterCount;
        if (count == shown)
            return;
        shown = count;
        m_txtCount.Value = ward ? $"{count}%" : $"{count}/{StageTask.Total}";
    }
}
