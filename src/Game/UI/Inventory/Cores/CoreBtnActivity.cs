using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The button of one stage of the partner. It tells what the stage brings.</summary>
public sealed class CoreBtnActivity : ToolTipArea, IPointerClick
{
    [Content] Image m_imgButton;
    [Content] Text m_txtLevel;
    [Content] GameObject m_imgSelect, m_goLock;
    [Content] EffectSpot m_mark, m_opening;

    int stage;
    uint title, words;

    public string IconPath { get; private set; } = "";

    /// <param name="mark">The effect on the one that is shown; none on the others.</param>
    public void SetInfo(int idx, GuardianInfo info, bool isOpen, string? mark)
    {
        stage = idx;
        (IconPath, var level, title, words) = idx switch
        {
            1 => (info.m_sz1stBtnIcon, info.m_i1stChangeEnchant, info.m_u1stToolTipTitleStringTIDRef, info.m_u1stChangeStringTIDRef),
            2 => (info.m_sz2ndBtnIcon, info.m_i2ndChangeEnchant, info.m_u2ndToolTipTitleStringTIDRef, info.m_u2ndChangeStringTIDRef),
            3 => (info.m_sz3rdBtnIcon, info.m_i3rdChangeEnchant, info.m_u3rdToolTipTitleStringTIDRef, info.m_u3rdChangeStringTIDRef),
            4 => (info.m_sz4thBtnIcon, info.m_i4thChangeEnchant, info.m_u4thToolTipTitleStringTIDRef, info.m_u4thChangeStringTIDRef),
            _ => (info.m_szBasicBtnIcon, 0, 0u, 0u),
        };
        CommonUtil.SetIcon(IconPath, m_imgButton);
        CommonUtil.SetPlus(level, m_txtLevel);
        SetGrayScale(!isOpen);
        m_imgSelect.SetActive(mark != null);
        if (mark != null)
            m_mark.Choose(mark);
        m_mark.Keep(mark != null);
    }

    void SetGrayScale(bool enableGrayScale)
    {
        m_imgButton.Gray = enableGrayScale ? 1 : 0;
        m_goLock.SetActive(enableGrayScale);
    }

    public void PlayOpening(string effect) => m_opening.Choose(effect).Play();

    public void OnPointerClick(PointerEvent e)
    {
        VezSoundManager.Instance.PlayUISound("button");
        GetAbove<GuardianStageBar>()!.OnClickSelectCore(stage);
    }

    protected override void Tell(PointerEvent e)
    {
        if (words != 0)
            MessagePopupExtension.ToolTip(title, words, e);
    }
}
