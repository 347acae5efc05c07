using System.Collections;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>
/// A drawn card. Its back tells how good it is; after a blessing it first shows whether it has become better.
/// </summary>
public sealed class GachaCardItem : Component
{
    const string Art = "UI/UI_Gacha/Ui_Gacha_";
    const float SecondsToSparkle = 1;

    static readonly string[] normalBack = ["Back", "Back_1", "Back_2", "Outline"];
    static readonly string[] rareBack = ["Back2", "Back2_1", "Back2_2", "Outline2"];
    static readonly Color[] gradeColors =
    [
        Color.White, Rgb(219, 219, 219), Rgb(67, 227, 200), Rgb(0, 163, 255), Rgb(182, 121, 232), Rgb(255, 129, 68),
        Rgb(255, 204, 0),
    ];

    [Content] ExtendedButton m_CardButton;
    /// <summary>Turns the back away; the face comes by itself when it is shown.</summary>
    [Content] Tween m_flip;
    /// <summary>Rocks what belongs to a set, or is unique.</summary>
    [Content] Tween m_aniSetUniqueAnimation;
    /// <summary>Ground, light, ornament and outline.</summary>
    [Content] List<Image> m_backLayers = [];
    [Content] GameObject m_CardOpenObject, m_setIconObject, m_uniqueIconObject;
    [Content] Image m_CardOpenBackImage, m_CardItemImage, m_gradePips;
    [Content] Text m_nameText, m_CountText;
    /// <summary>The glow of each grade from rare on.</summary>
    [Content] List<EffectSpot> m_CardEffects = [];
    [Content] EffectSpot m_BlessStartEffects, m_BlessLoopEffects, m_BlessHighLoopEffects;
    [Content] EffectSpot m_BlessSuccessEffects, m_BlessFailEffects;
    [Content] EffectSpot m_SetUniqueEffects, m_objNormalShowEffect, m_objHighShowEffect;

    GradeType m_grade, m_grade_prev;
    ItemAttribute m_attribute;

    /// <summary>So is a place for which nothing has come.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>It has yet to show what the blessing has done.</summary>
    public bool IsBless { get; private set; }

    public RewardInfo? Reward { get; private set; }

    static Color Rgb(int red, int green, int blue) => new(red / 255f, green / 255f, blue / 255f);

    public static Color GetColorGrade(GradeType grade) =>
        (uint)grade < gradeColors.Length ? gradeColors[(int)grade] : Color.White;

    public void SetCardGachaGrade(GachaGradeAttributeData? card)
    {
        Reward = null;
        CommonSetting(card != null, card?.GachaGradeType ?? default, card?.GachaItemAttribute ?? default);
        SetEffect(m_grade, ItemAttribute.NONE);
    }

    public void SetCardGacha(RewardInfo? reward, bool isBless)
    {
        var attribute = reward == null ? default : GachaRules.AttributeOf(reward.SavedType, reward.TemplateID);
        Reward = reward;
        CommonSetting(reward != null, GradeOf(reward), attribute);
        if (reward == null)
            return;
        var isThing = reward.SavedType is RewardType.ITEMEQUIP or RewardType.ITEMCOSTUME;
        var shown = isThing ? m_grade : GradeType.GRADE_NORMAL;
        m_CardOpenBackImage.Color = GetColorGrade(shown);
        m_gradePips.Sprite = CommonUtil.GetGradePips(shown);
        m_gradePips.Enabled = m_gradePips.Sprite;
        m_CardItemImage.Sprite = reward.Icon;
        m_nameText.Value = reward.Name;
        m_CountText.Value = isThing ? "" : $"x{reward.Value}";
        IsBless = isBless && isThing;
        SetEffect(IsBless ? m_grade_prev : m_grade, m_attribute);
        if (!IsBless)
            return;
        SetUniqueEffectAnimation(false); // it would give away what the blessing has done
        (m_grade_prev > GradeType.GRADE_RARE ? m_BlessHighLoopEffects : m_BlessLoopEffects).Play();
    }

    static GradeType GradeOf(RewardInfo? reward) => reward?.SavedType == RewardType.SOULSTONE
        ? (GradeType)Tables.SoulStone.FindContext(reward.TemplateID, true)!.m_eSoulstoneCardEffect
        : reward?.Grade ?? default;

    void CommonSetting(bool isThere, GradeType grade, ItemAttribute attribute)
    {
        m_grade_prev = m_grade;
        m_grade = grade;
        m_attribute = attribute;
        IsOpen = !isThere;
        IsBless = false;
        GameObject.SetActive(isThere);
        m_CardButton.Interactable = true;
        m_flip.Stop(0);
        m_CardOpenObject.SetActive(false);
        SetUniqueEffectAnimation(attribute is ItemAttribute.SET or ItemAttribute.UNIQUE);
    }

    void SetEffect(GradeType grade, ItemAttribute attribute)
    {
        var glow = Math.Min(grade - GradeType.GRADE_RARE, m_CardEffects.Count - 1);
        foreach (var (index, spot) in m_CardEffects.Index())
            spot.Keep(index == glow);
        m_setIconObject.SetActive(glow >= 0 && attribute == ItemAttribute.SET);
        m_uniqueIconObject.SetActive(glow >= 0 && attribute == ItemAttribute.UNIQUE);
        foreach (var (layer, picture) in m_backLayers.Zip(grade > GradeType.GRADE_RARE ? rareBack : normalBack))
            layer.Sprite = Content.Load<Sprite>(Art + picture);
    }

    void SetUniqueEffectAnimation(bool isPlaying)
    {
        if (!isPlaying || Reward?.SavedType == RewardType.ITEMCOSTUME) // each costume belongs to a set
            m_aniSetUniqueAnimation.Stop(0.5f);
        else if (!m_aniSetUniqueAnimation.IsPlaying)
            m_aniSetUniqueAnimation.PlayForward();
    }

    public void OnClick() => GetAbove<GachaResultModule>()!.OnClickCard(this);

    public void StartBless()
    {
        SetUniqueEffectAnimation(false);
        if (!IsOpen)
            m_BlessStartEffects.Play();
    }

    public void RevealBless()
    {
        IsBless = false;
        m_BlessLoopEffects.Stop();
        m_BlessHighLoopEffects.Stop();
        SetEffect(m_grade, m_attribute);
        SetUniqueEffectAnimation(m_attribute is ItemAttribute.SET or ItemAttribute.UNIQUE);
        if (m_grade != m_grade_prev)
            SetBlessSuccessEffect();
        else if (m_grade != GradeType.GRADE_ANCIENT)
            m_BlessFailEffects.Play();
    }

    void SetBlessSuccessEffect()
    {
        m_BlessSuccessEffects.Play();
        VezSoundManager.Instance.PlayUISound("button_gotchaopen");
    }

    /// <summary>It counts as open at once.</summary>
    public void OpenCard()
    {
        IsOpen = true;
        m_CardButton.Interactable = false;
        StartRoutine(Turn());

        IEnumerator Turn()
        {
            SetUniqueEffectAnimation(false);
            VezSoundManager.Instance.PlayUISound("button_gotchacard");
            m_flip.Restart();
            yield return Wait.Seconds(m_flip.Duration);
            m_CardOpenObject.SetActive(true);
            (m_grade > GradeType.GRADE_RARE ? m_objHighShowEffect : m_objNormalShowEffect).Play();
            yield return Wait.Seconds(SecondsToSparkle);
            var isSpecial = m_attribute is ItemAttribute.SET or ItemAttribute.UNIQUE;
            m_SetUniqueEffects.Keep(isSpecial && Reward?.SavedType == RewardType.ITEMEQUIP);
        }
    }
}
