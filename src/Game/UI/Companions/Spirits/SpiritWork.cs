using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>A spirit, the materials and the price of what is done to it, and what comes of that.</summary>
public abstract class SpiritWork : Component
{
    /// <summary>The spirit as it is, and as it will be.</summary>
    [Content] protected List<Portrait> m_cPossession = [];
    [Content] protected List<ChangeLine> m_lines = [];
    [Content] List<StorageItemToolTipUI> m_listStorageItem = [];
    [Content] ExtendedButton m_btnConfirm;

    protected PossessionData m_cPossessionData = null!;

    Cost cost = null!;

    /// <param name="TooLittle">What is said while a material is short.</param>
    protected sealed record Cost(int Gold, uint TooLittle, params (uint Material, int Count)[] Materials);

    protected PossessionInfo Row => m_cPossessionData.PossessionInfo;

    /// <summary>False if that can't be done to this spirit.</summary>
    public bool Begin(PossessionData spirit)
    {
        m_cPossessionData = spirit;
        if (Foretell() is not { } found)
            return false;
        cost = found;
        m_cPossession[0].SetInfo(spirit);
        m_btnConfirm.SetPrice(MoneyType.GOLD, cost.Gold);
        ShowMaterials();
        GameObject.SetActive(true);
        return true;
    }

    public void ShowMaterials()
    {
        foreach (var (place, cell) in m_listStorageItem.Index())
        {
            var (material, count) = cost.Materials.ElementAtOrDefault(place);
            cell.SetInfo(material, MyHero.GetMaterialCount(material), count);
        }
    }

    public void OnClickConfirm()
    {
        var isShort = cost.Materials.Any(need => need.Material != 0 && MyHero.GetMaterialCount(need.Material) < need.Count);
        if (!Refuse.Gold(cost.Gold) && !Refuse.If(isShort, cost.TooLittle))
            Send();
    }

    /// <summary>
    /// Shows what will come of the work, and answers what that costs; none if nothing can come of it.
    /// </summary>
    protected abstract Cost? Foretell();

    protected abstract void Send();
}

public sealed class PossessionSummonModule : SpiritWork
{
    protected override Cost? Foretell() =>
        m_cPossessionData.IsSommon ? null : new(Row.m_iSummonGold, 222000010, PossessionData.GetSummonMaterials(Row));

    protected override void Send()
    {
        Web?.ReqPossessionHeroSummonMonster(m_cPossessionData.PcId);
        Tutorials.CheckEndTutorial(19040, TutoTermsType.BUTTON_CLICK, true);
    }
}

public sealed class PossessionPromotionModule : SpiritWork
{
    /// <summary>The skill that the next grade opens.</summary>
    [Content] SkillToolTipUI m_cSkillToolTip;

    protected override Cost? Foretell()
    {
        if (PossessionSetting.GetRow(m_cPossessionData, 1) is not { } next)
            return null;
        m_cPossession[1].SetInfo(m_cPossessionData, addGrade: 1);
        PossessionSetting.ShowPromotion(m_lines, Row, next);
        PossessionSetting.SetPromotionSkill(next, m_cSkillToolTip);
        return new(Row.m_iPromotionGold, 222000015, (Row.m_uPromotionStorageTIDRef, Row.m_iPromotionValue));
    }

    protected override void Send() => Web?.ReqPossessionMonsterPromotion(m_cPossessionData.PcId);
}

public sealed class PossessionAwakeModule : SpiritWork
{
    [Content] Text m_txtChance;

    protected override Cost? Foretell()
    {
        if (!Row.m_bIsAwake || m_cPossessionData.NextAwakeInfo is not { } next)
            return null;
        m_cPossession[1].SetInfo(next.m_szAwakeIconImagePopup, Row.m_uNameStringTIDRef, Row.m_eGradeType, next.m_iStep);
        PossessionSetting.ShowAwakening(m_lines, Row, m_cPossessionData.AwakeInfo, next);
        m_txtChance.Value = Deal.TellChance(next.m_fChance);
        return new(next.m_iAwakeGold, 222000019, (next.m_uAwakeStorageTIDRef, next.m_iAwakeValue));
    }

    protected override void Send()
    {
        Now.PossessionPrevAwakeStep = m_cPossessionData.AwakeStep; // by this the result knows a failure
        Web?.ReqPossessionMonsterAwake(m_cPossessionData.PcId);
    }
}
