using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>The followers: the one that was picked, or else the equipped one, stands beside the list of all.</summary>
public sealed class FollowerPopupUI : UIPopup
{
    [Content] CharacterPreviewModule m_cCharacterViewer = new();
    [Content] FollowerScrollModule scrollModeul = new();
    [Content] Text m_cEquipFollowerName;
    [Content] FollowerBuffs m_cEquipInfo;
    /// <summary>Seen while no follower is.</summary>
    [Content] GameObject m_goHint;

    FollowerData? picked, m_cCurrentFollowerData;
    bool isChanged;

    GameObject? m_objFollowerEquipEffect =>
        m_cCharacterViewer.UIHDRCamera ? m_cCharacterViewer.UIHDRCamera.m_goFollowerEquipEffect : null;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyFollowerPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Texts.Followers);
        scrollModeul.OnEnter();
        OnHideFollowerInfo();
    }

    protected override void OnHidePopup()
    {
        if (!scrollModeul.IsModuleActive)
            return;
        scrollModeul.OnDispose();
        HideFollowerPreview();
        // Whoever walks with the hero is the one that the lobby goes on with.
        if (MyHero.GetEquipFollower() is { } equipped)
            CreateFollowerModel(equipped, eLobbyPlayerFsm.NIdle);
        else
            Actors.RemoveAllLobbyFollower();
        if (m_cCharacterViewer.IsModuleActive)
            m_cCharacterViewer.OnDispose();
        else if (Screens.FindActivePopupUI(PopupUIType.LobbyHeroInfoPopupUI))
            Actors.GetFollower(MyHero.GetEquipFollower()?.TID ?? 0).Show(false);
    }

    protected override void OnFrame() => m_cCharacterViewer.OnUpdate();

    protected override void OnLateFrame()
    {
        if (!isChanged)
            return;
        isChanged = false;
        var follower = picked ?? MyHero.GetEquipFollower();
        if (follower != m_cCurrentFollowerData || follower == null)
            ShowFollowerPreview(follower);
        GradeCircle.ShowCircleEffect(m_objFollowerEquipEffect, follower?.Grade ?? GradeType.NONE);
        m_goHint.SetActive(follower == null);
        m_cEquipFollowerName.Value = follower == null
            ? ""
            : TemplateExtension.GetText(follower.FollowerInfo.m_uNameStringTIDRef);
        m_cEquipInfo.SetInfo(picked == null ? follower?.BuffInfo : null);
        scrollModeul.OnRefresh();
    }

    void ShowFollowerPreview(FollowerData? follower)
    {
        HideFollowerPreview();
        if (m_cCharacterViewer.IsModuleActive)
            m_cCharacterViewer.OnDispose();
        if (follower == null || CreateFollowerModel(follower, eLobbyPlayerFsm.Event1) is not { } model)
            return;
        m_cCurrentFollowerData = follower;
        m_cCharacterViewer.SetActive(true);
        Now.FollowerModelSerialID = follower.TID;
        m_cCharacterViewer.OnEnter(follower.TID, ELobbySectorType.CharacterView, false);
        model.Transform.LocalYaw += follower.FollowerInfo.m_fSpawnAniRotation;
    }

    void HideFollowerPreview()
    {
        m_cCurrentFollowerData = null;
        m_objFollowerEquipEffect.Show(false);
        m_cCharacterViewer.SetActive(false);
    }

    static LobbyPlayerLifeObject? CreateFollowerModel(FollowerData follower, eLobbyPlayerFsm state)
    {
        var body = follower.FollowerInfo.m_uFollowerMonsterResourceTIDRef;
        var spawner = GameObject.FindFirst<LobbyCharacterSpawn>();
        return spawner?.SpawnImmediate(CharacterConstant.ALL, body, state, false, follower.TID);
    }

    public void OnClickGoToFollowerRequest() => GoOverTo(PopupUIType.LobbyFollowerRequestPopupUI, this);

    /// <summary>Followers and errands lead to each other, and never lie on top of each other.</summary>
    internal static void GoOverTo(PopupUIType other, UIPopup from)
    {
        from.OnClickHidePopupUI();
        Bus?.ShowPopupUI(other);
    }

    // ---- What happens

    public override void OnSelectItemPreview(SelectItemData selectData)
    {
        picked = MyHero.GetFollower(selectData.ID);
        isChanged = true;
        FollowerInfoUI.Open(picked);
    }

    public override void OnHideFollowerInfo()
    {
        picked = null;
        isChanged = true;
    }

    public override void OnLobbyInfoRefresh() => isChanged = true;

    public override void OnEquipUpdate(List<long> itemList)
    {
        VezSoundManager.Instance.PlayUISound("equip_follower");
        isChanged = true;
    }
}
