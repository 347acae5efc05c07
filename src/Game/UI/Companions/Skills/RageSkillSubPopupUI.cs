using Engine.Core;
using Engine.Movies;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

public enum RageUISubType { eNone = 0, ePreview = 1, eGuide = 2, eUpgrade = 3 }

/// <summary>Holds the panels above the rage skills; its argument says which one is meant.</summary>
public sealed class RageSkillSubPopupUI : UIPopup
{
    [Content] GameObject m_cRagePreviewModule;
    [Content] MoviePlayer m_cPlayer;
    [Content] RageSkillGuideModule m_cRageGuideModule;
    [Content] RageSkillUpgradeModule m_cRageUpgradeModule;

    public static void Open(RageUISubType panel) => Bus?.ShowPopupUI(PopupUIType.LobbyPatternSkillSubPopupUI, panel);

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyPatternSkillSubPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        m_cRagePreviewModule.SetActive(false);
        m_cRageGuideModule.Show(obj is RageUISubType.eGuide);
        m_cRageGuideModule.ChangePage(0);
        m_cRageUpgradeModule.SetInfo(obj is RageUISubType.eUpgrade ? RageSkillModule.Chosen : null);
    }

    public override void OnPreviewPatternSkill(RageSkill _skillData)
    {
        m_cRagePreviewModule.SetActive(true);
        m_cPlayer.File = _skillData.PatternSkillContext.m_szPreview;
        m_cPlayer.Play();
    }

    public override void OnUpgradePatternSkill(RageSkill _skillData) => m_cRageUpgradeModule.SetInfo(_skillData);

    public override void OnLobbyInfoRefresh()
    {
        if (m_cRageUpgradeModule.GameObject.ActiveSelf)
            m_cRageUpgradeModule.SetInfo(RageSkillModule.Chosen);
    }
}

/// <summary>How rage works, page by page.</summary>
public sealed class RageSkillGuideModule : Component
{
    [Content] List<GameObject> m_listGuildeImage = [];
    [Content] ExtendedButton m_btnLeft, m_btnRight;

    int m_iCurrentPage;

    public void ChangePage(int page)
    {
        m_iCurrentPage = Math.Clamp(page, 0, m_listGuildeImage.Count - 1);
        foreach (var (i, each) in m_listGuildeImage.Index())
            each.SetActive(i == m_iCurrentPage);
        m_btnLeft.SetActive(m_iCurrentPage > 0);
        m_btnRight.SetActive(m_iCurrentPage < m_listGuildeImage.Count - 1);
    }

    public void OnClickLeft() => ChangePage(m_iCurrentPage - 1);

    public void OnClickRight() => ChangePage(m_iCurrentPage + 1);
}

/// <summary>A rage skill before and after its next level, and what that takes.</summary>
public sealed class RageSkillUpgradeModule : Component
{
    const uint TooLittleMaterial = 223000014;

    [Content] RageSkillItem m_cRageSkillItem;
    [Content] StorageItemToolTipUI m_cMaterial;
    [Content] Text m_txtBeforeLevel, m_txtAfterLevel, m_txtBeforeSkillDesc, m_txtAfterSkillDesc;
    [Content] ExtendedButton m_btnConfirm;

    RageSkill m_cRageSkillData = null!;

    PatternSkillInfo m_cPatternSkillInfo => m_cRageSkillData.PatternSkillContext;

    int m_iMaterialCount => MyHero.GetMaterialCount(m_cPatternSkillInfo.m_uEnchantStorageTIDRef);

    /// <param name="skill">None hides it.</param>
    public void SetInfo(RageSkill? skill)
    {
        GameObject.SetActive(skill != null);
        if (skill == null)
            return;
        m_cRageSkillData = skill;
        var row = m_cPatternSkillInfo;
        m_cRageSkillItem.SetInfo(skill);
        m_cMaterial.SetInfo(row.m_uEnchantStorageTIDRef, m_iMaterialCount, row.m_iEnchantMaterialValue);
        m_txtBeforeLevel.SetTextFormat(Texts.SkillLevel, skill.Level);
        m_txtBeforeSkillDesc.Value = RageSkillDesc.GetDamageText(row);
        ShowNextLevel(skill.NextLevel);
        m_btnConfirm.SetPrice(MoneyType.GOLD, row.m_iEnchantGold);
        m_btnConfirm.SetInteractable(skill.NextLevel != null, false);
    }

    void ShowNextLevel(PatternSkillInfo? next)
    {
        if (next == null)
        {
            m_txtAfterLevel.Value = "MAX";
            m_txtAfterSkillDesc.SetText(Texts.TopLevelReached);
            return;
        }
        m_txtAfterLevel.SetTextFormat(Texts.SkillLevel, next.m_iEnchantLevel);
        m_txtAfterSkillDesc.Value = RageSkillDesc.GetDamageText(next);
    }

    public void OnClickUpgrade()
    {
        if (!Refuse.Gold(m_cPatternSkillInfo.m_iEnchantGold)
            && !Refuse.Briefly(m_iMaterialCount < m_cPatternSkillInfo.m_iEnchantMaterialValue, TooLittleMaterial))
            Web?.ReqPatternSkillEnchant(m_cRageSkillData.ServerIdx);
    }
}

/// <summary>A rage skill has risen.</summary>
public sealed class RageSkillUpgradeResult : UIPopup
{
    const uint NoAngrier = 223000024;

    [Content] RageSkillItem m_cRageSkillItem;
    [Content] Text m_txtBeforeLevel, m_txtAfterLevel, m_txtSkillDesc;
    [Content] EffectSpot m_objSuccessEffect;

    RageSkill? m_cRageSkill;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyPatternSkillUpgradeResultPopupUI;

    public static void Open(RageSkill skill) =>
        Bus?.ShowHighPopupUI(PopupUIType.LobbyPatternSkillUpgradeResultPopupUI, skill);

    protected override void OnShowPopup(object? obj)
    {
        m_cRageSkill = obj as RageSkill;
        if (m_cRageSkill is not { } skill)
        {
            OnClickHidePopupUI();
            return;
        }
        m_cRageSkillItem.SetInfo(skill);
        m_txtBeforeLevel.SetTextFormat(Texts.SkillLevel, skill.Level - 1);
        m_txtAfterLevel.SetTextFormat(Texts.SkillLevel, skill.Level);
        m_txtSkillDesc.Value = RageSkillDesc.GetDamageText(skill.PatternSkillContext);
        m_objSuccessEffect.Play();
    }

    protected override void OnHidePopup()
    {
        if (m_cRageSkill is { NextLevel: null })
            MessagePopupExtension.ConfirmDlg(NoAngrier, () => Screens.HidePopupUI(PopupUIType.LobbyPatternSkillSubPopupUI));
        m_cRageSkill = null;
    }
}
