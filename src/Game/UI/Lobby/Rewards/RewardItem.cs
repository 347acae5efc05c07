using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// A reward in its slot, wherever there are any. It tells what it is. Widgets that its template lacks are left out.
/// </summary>
public sealed class RewardItem : ToolTipArea
{
    /// <summary>Of an amount that a hot time has made larger.</summary>
    public static readonly Color BuffedValueColor = new(0, 1, 0);

    [Content] Image? m_imgGrade;
    [Content] Text? m_txtGrade;
    [Content] Image m_imgIcon;
    /// <summary>Takes the icon's place for a soul stone.</summary>
    [Content] Image? m_imgIcon_Follower;
    [Content] Text? m_txtCount, m_textName;
    [Content] Image? m_imgSelect, m_imgRarity;
    [Content] GameObject? m_goSet, m_goUnique;
    [Content] HotTimeBuffIcon? m_hotTimeBuffIcon;
    RewardInfo? m_rewardInfo;
    bool m_isUseToolTip = true;

    public RewardInfo? Reward => m_rewardInfo;

    /// <summary>Fills some views from the first on, and hides those that are left.</summary>
    public static void Fill(IReadOnlyList<RewardItem> views, IReadOnlyList<RewardInfo> rewards)
    {
        for (var i = 0; i < views.Count; i++)
            views[i].SetInfo(i < rewards.Count ? rewards[i] : null, true);
    }

    /// <param name="data">None hides it.</param>
    public void SetInfo(RewardInfo? data, bool usetooltip)
    {
        m_rewardInfo = data;
        m_isUseToolTip = usetooltip;
        GameObject.SetActive(data != null);
        if (data == null)
            return;
        SetIcon(data.Icon);
        SetName(data.Name);
        SetCount(data.Value);
        SetGrade(data.Grade);
        SetRewardItemAttribute(data);
        SetIsRewardBuffed(data.HotTimeEvenContext);
    }

    /// <summary>Without its entrance, for lists that show many at once.</summary>
    public void NoEffectSetInfo(RewardInfo? data, bool usetooltip)
    {
        SetInfo(data, usetooltip);
        foreach (var tween in GameObject.GetAllBelow<Tween>(inactive: true))
        {
            tween.Stop(1);
            tween.Enabled = false;
        }
        foreach (var particles in GameObject.GetAllBelow<ParticleSystem>(inactive: true))
            particles.GameObject.SetActive(false);
    }

    public void SetActive(bool isActive) => GameObject.SetActive(isActive);

    public void SetIcon(Sprite? sprite)
    {
        var isSoul = m_rewardInfo?.SavedType == RewardType.SOULSTONE;
        m_imgIcon.Sprite = sprite;
        m_imgIcon.Enabled = sprite && !isSoul;
        if (!m_imgIcon_Follower)
            return;
        m_imgIcon_Follower.Sprite = sprite;
        m_imgIcon_Follower.Show(sprite && isSoul);
    }

    public void SetName(string name)
    {
        if (m_textName)
            m_textName.Value = name;
    }

    /// <summary>Seen above 0.</summary>
    public void SetCount(int value) => CommonUtil.SetCount(value, m_txtCount);

    /// <param name="value">The sum so far.</param>
    public void AddCount(int value) => SetCount(value);

    public void SetGrade(GradeType grade) =>
        CommonUtil.SetGrade(grade is GradeType.NONE ? GradeType.GRADE_NORMAL : grade, m_imgGrade, m_txtGrade);

    /// <summary>Marks it as chosen, or as received. The mark outlasts <see cref="SetInfo"/>.</summary>
    public void SetSelect(bool isActive) => m_imgSelect.Show(isActive);

    void SetRewardItemAttribute(RewardInfo data)
    {
        var attribute = data.SavedType switch
        {
            RewardType.ITEMEQUIP => AttributeOfGear(data.TemplateID),
            RewardType.ITEMCOSTUME
                when Tables.ItemCostume.FindContext(data.TemplateID) is { m_eItemAttribute: ItemAttribute.SET } =>
                ItemAttribute.SET,
            _ => null,
        };
        m_goSet.Show(attribute == ItemAttribute.SET);
        m_goUnique.Show(attribute == ItemAttribute.UNIQUE);
        SetRarity(m_imgRarity, data.SavedType == RewardType.MATERIAL ? data.TemplateID : 0);
    }

    static ItemAttribute? AttributeOfGear(uint id) =>
        Tables.ItemEquip.FindContext(id) is { m_uItemAttributeTIDRef: > 0 and var attribute }
            ? Tables.itemAttribute.FindContext(attribute)?.m_eAttribute
            : null;

    /// <summary>The badge of a material that has one; 0 hides it.</summary>
    public static void SetRarity(Image? badge, uint material)
    {
        if (!badge)
            return;
        var path = material == 0 ? null : Tables.Storage.FindContext(material)?.m_szIconRarity;
        badge.Sprite = path is null or "" or "0" ? null : VezAssetBundleManager.ResourcesLoad<Sprite>(path);
        badge.Show(badge.Sprite);
    }

    void SetIsRewardBuffed(HotTimeEvent? hotTime)
    {
        if (m_hotTimeBuffIcon)
        {
            m_hotTimeBuffIcon.Clear();
            m_hotTimeBuffIcon.AddEventContext(hotTime);
        }
        if (m_txtCount)
            m_txtCount.Color = hotTime != null ? BuffedValueColor : Color.White;
    }

    protected override void Tell(PointerEvent e)
    {
        if (m_rewardInfo == null || !m_isUseToolTip)
            return;
        if (m_rewardInfo.SavedType is RewardType.ITEMEQUIP or RewardType.ITEMRUNE or RewardType.ITEMCORE)
            MessagePopupExtension.ToolTip(m_rewardInfo.Name, e);
        else
            MessagePopupExtension.ToolTip(m_rewardInfo.Name, m_rewardInfo.ToolTip, m_rewardInfo.IconPath, e);
    }
}
