using Engine.Animation;
using Engine.Core;
using Engine.UI;
using Game.App;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>A banner for a new level; it leaves by itself.</summary>
public sealed class LevelupEffectUI : UIPopup
{
    [Content] Text m_textLevel;
    /// <summary>Says that it is a master level.</summary>
    [Content] Text? m_labelMasterLevel;
    [Content] Tween m_tweenStart, m_tweenEnd;

    public override PopupUIType GetPopupUIType() => PopupUIType.LevelupEffectUI;

    public static void Open(PCLevelInfo level) => Bus?.ShowHighPopupUI(PopupUIType.LevelupEffectUI, level);

    /// <param name="obj">The row of the new level.</param>
    protected override void OnShowPopup(object? obj)
    {
        if (obj is not PCLevelInfo level)
        {
            Close();
            return;
        }
        m_textLevel.Value = level.m_iLevel.ToString();
        if (m_labelMasterLevel)
            m_labelMasterLevel.GameObject.SetActive(level.m_eLevelType == LevelType.MASTER);
        m_tweenEnd.Finished.Add(Close);
        m_tweenStart.Enabled = m_tweenEnd.Enabled = true;
        VezSoundManager.Instance.PlayUISound("Ui_InGame_Result_Levelup");
    }

    protected override void OnHidePopup()
    {
        m_tweenEnd.Finished.Clear();
        m_tweenStart.Enabled = m_tweenEnd.Enabled = false;
    }

    public void Close() => OnClickHidePopupUI();
}
