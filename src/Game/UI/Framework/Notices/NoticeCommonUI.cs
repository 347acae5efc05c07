using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.UI.Inventory;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>
/// News that pass by, one after the other. Each stops for a while in the middle, or moves through from side to side.
/// </summary>
public sealed class NoticeCommonUI : Component, IPointerClick
{
    const float Above = 40, Below = -40;
    const float SecondsInMiddle = 5;
    const float WidthOfLetter = 23, Height = 30, Beside = 500;

    readonly Queue<ChattingBase> m_queNotice = [];

    /// <summary>Seen while there are news.</summary>
    public GameObject m_goNoticeBG;
    public Text m_txtNotice;

    /// <summary>Whether news move from side to side, instead of from above.</summary>
    public bool m_bWidth;

    /// <summary>Units in a second.</summary>
    public float m_fScrollSpeed = 60;

    ChattingBase? m_curChatData;
    Routine? m_notice;

    public void OnChattingOnAddNotice(ChattingBase notice) => m_queNotice.Enqueue(notice);

    /// <summary>Shows what somebody was lucky to get.</summary>
    public void OnPointerClick(PointerEvent e)
    {
        if (m_curChatData is not { rewardID: not 0 and var id, rewardType: var kind })
            return;
        if (kind == RewardType.ITEMEQUIP)
            EquipInfoPreview.Open(id);
        else if (kind == RewardType.ITEMCOSTUME)
            CostumeInfoPreview.Open(id);
    }

    protected override void OnEnable() => m_goNoticeBG.SetActive(false);

    protected override void OnLateFrame()
    {
        if (m_queNotice.Count > 0 && m_notice is not { IsDone: false })
            m_notice = StartRoutine(ShowAll());
    }

    protected override void OnDisable()
    {
        m_notice = null;
        m_curChatData = null;
        m_queNotice.Clear();
        m_goNoticeBG.SetActive(false);
    }

    IEnumerator ShowAll()
    {
        m_goNoticeBG.SetActive(true);
        while (m_queNotice.TryDequeue(out m_curChatData))
        {
            m_txtNotice.Value = m_curChatData.message;
            yield return m_bWidth ? ShowNotice_Width() : ShowNotice_Height();
        }
        m_goNoticeBG.SetActive(false);
    }

    IEnumerator ShowNotice_Height()
    {
        var rect = m_txtNotice.Rect;
        yield return Move(rect, new(0, Above), default);
        yield return Wait.RealSeconds(SecondsInMiddle);
        yield return Move(rect, default, new(0, Below));
    }

    IEnumerator ShowNotice_Width()
    {
        var rect = m_txtNotice.Rect;
        rect.Size = new(WidthOfLetter * m_txtNotice.Value.Length, Height);
        var start = rect.Size.X / 2 + Beside;
        yield return Move(rect, new(start, 0), new(-start, 0));
    }

    IEnumerator Move(RectTransform rect, System.Numerics.Vector2 from, System.Numerics.Vector2 to)
    {
        var way = to - from;
        var length = way.Length();
        for (var gone = 0f; gone < length; gone += m_fScrollSpeed * Time.UnscaledDelta)
        {
            rect.AnchoredPosition = from + way * (gone / length);
            yield return Wait.Frame;
        }
        rect.AnchoredPosition = to;
    }
}
