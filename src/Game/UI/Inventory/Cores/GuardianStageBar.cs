using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Render;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// The stages of the hero's partner. A click shows one of them on it, as a shadow while the cores have not opened it.
/// </summary>
public sealed class GuardianStageBar : Component
{
    const uint TookFirstShape = 207050015;

    /// <summary>The buttons of the stages, from the plain shape on.</summary>
    [Content] List<CoreBtnActivity> m_groupCoreActivity = [];

    bool isBlocking;

    /// <summary>The stage in which the partner stands there; none before this has asked for one.</summary>
    int? spawned;

    static PCInfo Partner => Tables.PC.GetPCInfo(MyHero.CreatureId)!;

    static int Reached => MyHero.GuardianCoreStat.CoreLevel / Core.LevelsInStage;

    /// <summary>What the names of its effects end with, and the text of its own.</summary>
    static (string Effects, uint Text) PartnerName => Partner.m_eCharacterConstant switch
    {
        CharacterConstant.WISE => ("Wise", 202010007),
        CharacterConstant.SHADOW => ("Shadow", 202010005),
        _ => ("Tooth", 202010003),
    };

    /// <summary>Whether a stage is shut: one of the three places has never held a core of it.</summary>
    static bool CheckCoreLock(int stage)
    {
        var needed = stage * Core.LevelsInStage;
        return MyHero.coreLevelMax_Weapon < needed
            || MyHero.coreLevelMax_Armor < needed
            || MyHero.coreLevelMax_Accessory < needed;
    }

    public void ShowReached() => OnClickSelectCore(Reached);

    public void OnClickSelectCore(int stage)
    {
        var row = Tables.Guardian.FindContext(Partner.m_uiChangeGuardianTIDRef, true)!;
        for (var i = 0; i < m_groupCoreActivity.Count; i++)
            m_groupCoreActivity[i].SetInfo(i, row, !CheckCoreLock(i), i == stage ? $"Fx/UI_FX_Core_{PartnerName.Effects}" : null);
        SetCreatureModelPath(stage);
        Actors.SetSpiritMainColor(CheckCoreLock(stage) ? Color.Black : Color.White);
    }

    /// <summary>The partner is itself again.</summary>
    public void SetOriginModelPath()
    {
        StopRoutines();
        Unblock();
        SetCreatureModelPath(Reached);
    }

    /// <summary>The cores have opened another stage.</summary>
    public void ShowCoreOpenEffect(UIHDROutput? camera)
    {
        var stage = Enumerable.Range(1, m_groupCoreActivity.Count - 1).LastOrDefault(other => !CheckCoreLock(other), 1);
        ShowReached();
        m_groupCoreActivity[stage].PlayOpening($"Fx/UI_FX_CoreOpen_{PartnerName.Effects}");
        if (camera && camera.m_cCoreUpgrade)
            camera.m_cCoreUpgrade.ShowEffect();
        StopRoutines();
        StartRoutine(ShowCoreOpenMessage(stage));
    }

    protected override void OnDestroy()
    {
        if (VezDataManager.IsInstance())
            MyHero?.TriedGuardian = null;
    }

    IEnumerator ShowCoreOpenMessage(int stage)
    {
        isBlocking = true;
        Bus?.ShowHighPopupUI(PopupUIType.TouchBlock);
        VezSoundManager.Instance.PlayUISound("button_enhance 2");
        yield return Wait.Seconds(1);
        Unblock();
        var partner = TemplateExtension.GetText(PartnerName.Text);
        var news = TemplateExtension.GetTextFormat(TookFirstShape + (uint)stage - 1, partner);
        MessagePopupExtension.OpenGetDlg(news, m_groupCoreActivity[stage].IconPath);
    }

    void Unblock()
    {
        if (isBlocking)
            Screens.HidePopupUI(PopupUIType.TouchBlock);
        isBlocking = false;
    }

    /// <summary>Only its look changes: what it gives, and how far cores can be strengthened, stay as they are.</summary>
    void SetCreatureModelPath(int stage)
    {
        MyHero.TriedGuardian = stage == Reached ? null : new(MyHero.CreatureId, stage);
        if (spawned != null && spawned != stage)
            Bus?.ChangeLobbyCreature();
        spawned = stage;
    }
}
