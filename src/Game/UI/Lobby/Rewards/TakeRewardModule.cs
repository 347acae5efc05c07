using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>Rewards that appear one by one; the best shines.</summary>
public sealed class TakeRewardModule : BaseUIModule
{
    const float Beat = 0.2f;

    /// <summary>How small they may get so that all are seen at once.</summary>
    const float LeastScale = 0.7f;

    [Content] Text? m_txtReward;
    [Content] Transform m_rtContent;
    [Content] RewardItem? m_prefabItemLarge;
    /// <summary>Goes along with what appears.</summary>
    [Content] ScrollView? m_window;
    readonly List<RewardItem> m_cRewardItem = [];
    float height;

    /// <summary>The player wants to get on: what is left comes frame by frame.</summary>
    public bool IsHurried { get; set; }

    public void SetText(uint tID) => SetText(TemplateExtension.GetText(tID));

    public void SetText(string str)
    {
        if (m_txtReward)
            m_txtReward.Value = str;
    }

    /// <summary>A routine for the popup to run.</summary>
    /// <param name="bIsAllCreate">One in each frame, for long lists.</param>
    public IEnumerator SetInfo(IReadOnlyList<RewardInfo> rewardItems, bool bIsAllCreate = false)
    {
        OnEnter();
        if (!m_prefabItemLarge)
            yield break;
        var items = rewardItems.Select(Create).ToList();
        var best = items.MaxBy(static item => (item.Reward!.Grade, IsWorn(item.Reward)));
        MakeRoom(((RectTransform)m_prefabItemLarge.Transform).Size.X);
        yield return Pause(false);
        foreach (var item in items)
        {
            if (!item)
                yield break;
            if (item == best && items.Count > 1 && item.Reward!.Grade > GradeType.GRADE_NORMAL)
                item.Transform.Find("Best")?.GameObject.SetActive(true);
            item.SetActive(true);
            if (m_window)
                m_window.NormalizedPosition = new((items.IndexOf(item) + 1f) / items.Count, 0);
            VezSoundManager.Instance.PlayUISound("Ui_InGame_Result_Reward");
            yield return Pause(bIsAllCreate);
        }
    }

    /// <summary>
    /// A few stand in the middle, some more get smaller. Many stand in two rows without their names; if need be, those
    /// can be drawn along.
    /// </summary>
    void MakeRoom(float itemWidth)
    {
        if (m_rtContent is not RectTransform { Parent: RectTransform { Parent: RectTransform frame } window } content
            || content.Get<Row>() is not { } oneRow || content.Get<Grid>() is not { } twoRows)
            return;
        height = height > 0 ? height : window.Size.Y;
        var count = Math.Max(1, m_cRewardItem.Count);
        var most = 1f;
        var areMany = frame.Size.X < count * itemWidth * LeastScale;
        oneRow.Enabled = !areMany;
        twoRows.Enabled = areMany;
        if (areMany)
        {
            count = (count + 1) / 2;
            most = height / (2 * itemWidth);
            twoRows.Columns = count;
            twoRows.Cell = new(itemWidth);
            m_cRewardItem.ForEach(static item => item.SetName(""));
        }
        var needed = count * itemWidth;
        var scale = Math.Min(most, Math.Max(LeastScale, frame.Size.X / needed));
        window.LocalScale = new(scale, scale, 1);
        window.SizeDelta = new(frame.Size.X / scale - frame.Size.X, areMany ? height / scale : height);
        content.Size = content.Size with { X = Math.Max(window.Size.X, needed) };
    }

    /// <summary>Of two of the same grade, the one that a hero wears is the better one.</summary>
    static bool IsWorn(RewardInfo reward) =>
        reward.SavedType is RewardType.ITEMEQUIP or RewardType.ITEMCOSTUME or RewardType.ITEMRUNE or RewardType.ITEMCORE;

    Wait Pause(bool isShort) => isShort || IsHurried ? Wait.Frame : Wait.Seconds(Beat);

    RewardItem Create(RewardInfo reward)
    {
        var item = EngineObject.Instantiate(m_prefabItemLarge!, m_rtContent);
        if (item.GetAbove<IPopupUI>() is { } popup)
            Screens.SetPopupOrderNumber(popup, item.GameObject);
        item.SetInfo(reward, true);
        item.SetActive(false);
        m_cRewardItem.Add(item);
        return item;
    }

    public override void OnDispose()
    {
        base.OnDispose();
        foreach (var item in m_cRewardItem.Where(item => item))
            EngineObject.DestroyNow(item.GameObject);
        m_cRewardItem.Clear();
        IsHurried = false;
    }
}
