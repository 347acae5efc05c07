using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>The level of the workshop, what the next one brings, and its price.</summary>
public sealed class ProductionLevelUI : Component
{
    const uint Level = 213000201, AtNextLevel = 213000202, BetterWorkshop = 213000401, NewTools = 213000402;

    const string m_pathLv_Light1 = "UI_FX_Craft_Level_Lighting_L1", m_pathLv_Light2 = "UI_FX_Craft_Level_Lighting_L2";
    const string m_pathLv_Light3 = "UI_FX_Craft_Level_Lighting_L3", m_pathLv_Up1 = "UI_FX_Craft_Level_UP1", m_pathLv_Up2 = "UI_FX_Craft_Level_UP2";

    [Content] Image m_cIcon;
    [Content] Text m_cLevel, m_cSubTitle, m_cMakeList;
    [Content] ExtendedButton m_goGoldButton;
    [Content] GameObject m_goMakeList, m_txtMaxlevelInfo;
    [Content] EffectSpot m_effectPosition;

    ManufactureLevelInfo m_cLevelInfo = null!;

    public void UpdateUI()
    {
        var level = VezDataManager.Hero.ProductionLevel;
        var next = VezTemplateManager.ManufactureLevel.Collection.GetValueOrDefault((uint)level + 1);
        m_cLevelInfo = VezTemplateManager.ManufactureLevel.FindContext((uint)level, true)!;
        m_cLevel.SetTextFormat(Level, level);
        CommonUtil.SetIcon(m_cLevelInfo.m_szIcon, m_cIcon);
        m_goMakeList.SetActive(next != null);
        m_txtMaxlevelInfo.SetActive(next == null);
        if (next == null)
            return;
        m_cSubTitle.SetTextFormat(AtNextLevel, level + 1);
        m_cMakeList.Value = string.Join('\n', News(next));
        m_goGoldButton.SetPrice(m_cLevelInfo.m_eMoneyType, m_cLevelInfo.m_iCraftCharge);
    }

    /// <summary>What can be made from a level on: the grade of gear, if that is higher then, and all else by its name.</summary>
    static IEnumerable<string> News(ManufactureLevelInfo level)
    {
        var recipes = VezDataManager.Hero.production_data.Values.SelectMany(tab => tab)
            .Where(recipe => recipe.Info.m_iisDisplayBool != 0 && recipe.Info.m_iManufactureLevel == level.m_iManufactureLevel).ToList();
        if (recipes.Exists(recipe => recipe.MakesGear))
            yield return TemplateExtension.GetText(level.m_uCraftListInfoStringTIDRef1);
        yield return string.Join(", ", recipes.Where(recipe => !recipe.MakesGear).Select(recipe => recipe.MakeItemEntity.Name).Distinct());
    }

    public void OnClickLevelUp() =>
        Deal.AskToPay(BetterWorkshop, NewTools, m_cLevelInfo.m_eMoneyType, m_cLevelInfo.m_iCraftCharge, () => VezNetworkManger.Web?.ReqManufactureLevelUp());

    /// <summary>The fifth and the eighth are milestones.</summary>
    public void ShowLvUpEffect(int curLevel)
    {
        var effect = curLevel switch { < 5 => m_pathLv_Light1, 5 => m_pathLv_Up1, < 8 => m_pathLv_Light2, 8 => m_pathLv_Up2, _ => m_pathLv_Light3 };
        m_effectPosition.Choose($"Fx/{effect}").Play();
        VezSoundManager.Instance.PlayUISound("button_enhance 1");
        StopRoutines();
        StartRoutine(hideLvUpEffect());
    }

    IEnumerator hideLvUpEffect()
    {
        yield return Wait.Seconds(3);
        m_effectPosition.Stop();
    }
}
