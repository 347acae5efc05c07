using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>Somebody asks the player into a party. Only a yes leads there.</summary>
public sealed class WorldBossReceiveInvitePopupUI : UIPopup, IAsks
{
    const float SecondsToAnswer = 30;

    [Content] UserInfoModule m_infoModule = new();
    [Content] Text m_txtDesc;
    [Content] Image m_imgTimeProgressBar, m_imgCountryFlag;

    WorldBossInfo? m_cWorldBossInfo;
    float remainTime;

    static WorldBossData Boss => VezDataManager.worldBossData;

    public override PopupUIType GetPopupUIType() => PopupUIType.WorldBossReceiveInvite;

    public static void Open(WorldBossInviteListData inviter) =>
        Bus?.ShowHighPopupUI(PopupUIType.WorldBossReceiveInvite, inviter);

    public bool NoCommits => true;

    protected override void OnShowPopup(object? obj)
    {
        if (obj is not WorldBossInviteListData from
            || (m_cWorldBossInfo = Tables.WorldBoss.FindContext(from.TemplateId)) == null)
        {
            OnClickHidePopupUI();
            return;
        }
        remainTime = SecondsToAnswer;
        m_txtDesc.Value = WorldBossWords.AskToJoin(m_cWorldBossInfo);
        m_infoModule.SetInfo((CharacterConstant)from.HeroId, from.NickName, from.HeroLevel, from.HeroMasterLevel, from.warPoint, true);
        m_imgCountryFlag.Sprite = GameData.GetNationalFlagIcon(from.CountryCode);
    }

    protected override void OnFrame()
    {
        m_imgTimeProgressBar.FillAmount = Math.Max(0, remainTime -= Time.UnscaledDelta) / SecondsToAnswer;
        if (m_bEnabled && remainTime <= 0)
            OnClickHidePopupUI();
    }

    public void OnClickOk()
    {
        if (WorldBossWords.WhyNot(m_cWorldBossInfo!) is { } reason)
        {
            MessagePopupExtension.SystemDlg(reason, 2);
        }
        else if (!Boss.IsCanEnterTimeState())
        {
            OnClickHidePopupUI();
            MessagePopupExtension.SystemDlg(Texts.ErenosIsAway);
        }
        else
        {
            Follow();
        }
    }

    /// <summary>
    /// Goes to the party that the model knows of, from wherever the player is in the lobby; but not out of a match that has
    /// been found.
    /// </summary>
    public static void Follow()
    {
        if (ArenaMatchingPopupUI.IsRoomFull)
        {
            Screens.HidePopupUI(PopupUIType.WorldBossReceiveInvite);
            return;
        }
        Screens.HideAllPopupUI();
        Boss.IsInvited = true;
        Bus?.GotoLobbyUI(LobbyModeType.MODE_WORLDBOSS);
    }
}
