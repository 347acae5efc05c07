using Engine.Core;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Inventory;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>The hero's spirits: the one that was picked, or else the equipped one, stands beside the list of all.</summary>
public sealed class PossessionPopupUI : UIPopup
{
    [Content] CharacterPreviewModule m_cCharacterViewer = new();
    [Content] CharacterInfoModule m_cCharacterInfoViewer = new();
    [Content] PossessionScrollModule m_cScrollModeul = new();
    [Content] SpiritSlots m_slots;
    /// <summary>Seen while no spirit is.</summary>
    [Content] GameObject m_goHint;

    // Another step of awakening looks different.
    (uint PcId, int Step) inView;
    bool isChanged;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyPossessionPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Texts.Spirits);
        m_cScrollModeul.OnEnter();
        OnHidePossessionInfo();
        Web?.ReqPossessionInfo(MyHero.hero_idx);
    }

    protected override void OnHidePopup()
    {
        if (!m_cScrollModeul.IsModuleActive)
            return;
        m_cScrollModeul.OnDispose();
        View(null);
        VezBadgeManager.Instance.SetIsNewPossessionCheck();
    }

    protected override void OnFrame() => m_cCharacterViewer.OnUpdate();

    protected override void OnLateFrame()
    {
        if (!isChanged)
            return;
        isChanged = false;
        var spirit = MyHero.GetPossession((uint)MyHero.ClickPossessionTID);
        View(spirit);
        m_goHint.SetActive(spirit == null);
        m_slots.SetInfo(spirit, PossessionItemPreviewModule.Open);
        m_cCharacterInfoViewer.OnRefresh();
        m_cScrollModeul.OnRefresh();
        InventoryCharacterStateViewer.FollowGear();
    }

    void View(PossessionData? spirit)
    {
        m_cCharacterViewer.SetActive(spirit != null);
        if (inView == (spirit?.PcId ?? 0, spirit?.AwakeStep ?? 0)
            || GameObject.FindFirst<LobbyCharacterSpawn>() is not { } spawner)
            return;
        if (m_cCharacterViewer.IsModuleActive)
        {
            ShowRune(PossessionType.NONE);
            m_cCharacterViewer.OnDispose();
            spawner.RemovePossessionCharacter(Now.PossessionModelSerialID);
        }
        inView = (spirit?.PcId ?? 0, spirit?.AwakeStep ?? 0);
        Now.PossessionPrevAwakeStep = inView.Step;
        var model = spirit == null
            ? null
            : spawner.SpawnImmediate((CharacterConstant)spirit.PcId, -1, eLobbyPlayerFsm.Spawn1, true, 0);
        if (model == null)
            return;
        Now.PossessionModelSerialID = model.SerialID;
        m_cCharacterViewer.OnEnter(model.SerialID, ELobbySectorType.CharacterView, true);
        ShowRune(spirit!.PossessionInfo.m_ePossessionType);
        model.Transform.LocalYaw += model.PcInfo?.m_fSpawnAniRotation ?? 0;
    }

    void ShowRune(PossessionType type)
    {
        if (m_cCharacterViewer.UIHDRCamera is { m_cPossessionBackEffect: { } rune })
            rune.ShowEffect(type);
    }

    public void OnClickShowDetailStatViewer() =>
        Screens.ShowSubPopupUI<ModulePopup>(PopupUIType.LobbyDetailStatViewUI, null);

    // ---- What happens

    public override void OnPossessionInitInfo()
    {
        isChanged = true;
        Tutorials.CheckStartTutorial(19020, TutoTermsType.BUTTON_CLICK, "LobbyPossessionPopupUI");
    }

    public override void OnSelectItemPreview(SelectItemData selectData)
    {
        if (Screens.GetTouchedPopup() != GetPopupUIType()
            || MyHero.Spirits.FirstOrDefault(one => one.TID == selectData.ID) is not { } spirit)
            return;
        PossessionInfoUI.Open(spirit);
        isChanged = true;
        Tutorials.CheckEndTutorial(19020, TutoTermsType.BUTTON_CLICK, true);
        Tutorials.CheckStartTutorial(19030, TutoTermsType.BUTTON_CLICK, "0");
    }

    public override void OnHidePossessionInfo()
    {
        MyHero.ClickPossessionTID = MyHero.EquipedPossession?.iPCId ?? 0;
        isChanged = true;
    }

    public override void OnLobbyInfoRefresh() => isChanged = true;

    public override void OnPossessionAwakeSetTexture(PossessionData data, bool isSet) => isChanged = true;

    public override void OnEquipUpdate(List<long> itemList)
    {
        VezSoundManager.Instance.PlayUISound("button_equip");
        m_slots.ShowEquipEffects(itemList);
        isChanged = true;
    }
}
