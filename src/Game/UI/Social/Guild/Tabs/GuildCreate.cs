using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>How others get into a guild. The server knows no difference between the last two.</summary>
public enum GuildJoinSettingType
{
    JoinNow = 0,
    JoinRequest = 1,
    JoinBaned = 2,
    Max = 3,
}

/// <summary>Founding a guild: its name, its emblem, who may join, and a few words about it.</summary>
public sealed class GuildCreate : GuildContentsModule
{
    const uint NameHint = 209000010, NoGold = 209000029;

    [Content] Image m_GuildMarkImage;
    [Content] ExtendedInputField m_GuildNameField, m_GuildInformationField;
    [Content] List<TabToggle> m_JoinSettingToggles = [];
    [Content] ExtendedButton m_CreateGuildButton;
    [Content] BannedWordFillter m_WordFillter;

    GuildJoinSettingType m_SelectGuildJoinSettingType;
    int m_iGuildMarkID = 1;

    public string GuildName => m_GuildNameField.Value;

    public string GuildInfomation => m_GuildInformationField.Value;

    public override void OnEnter()
    {
        base.OnEnter();
        m_CreateGuildButton.SetPrice(MoneyType.GOLD, GuildRules.Price);
        OnGuildMarkSetting(null);
        SetInputGuildName();
        SetInputGuildInfomation();
        SetGuildJoinSetting();
    }

    void SetInputGuildName()
    {
        m_GuildNameField.Value = "";
        m_GuildNameField.Limit = (int)GuildLimitType.GUILD_NAME_LENGTH_MAX;
        m_GuildNameField.SetPlaceHolder(Words(NameHint, (int)GuildLimitType.GUILD_NAME_LENGTH_MIN, m_GuildNameField.Limit));
    }

    void SetInputGuildInfomation()
    {
        m_GuildInformationField.Value = "";
        m_GuildInformationField.Limit = GuildNoticeInfo.Introduction.Limit;
        m_GuildInformationField.SetPlaceHolder(GuildNoticeInfo.Introduction.Msg);
    }

    void SetGuildJoinSetting()
    {
        m_JoinSettingToggles.Number(0, id => m_SelectGuildJoinSettingType = (GuildJoinSettingType)id);
        m_JoinSettingToggles.Choose((int)GuildJoinSettingType.JoinNow);
    }

    public void OnClickGuildMark() => Bus?.ShowHighPopupUI(PopupUIType.LobbyGuildPatternPopupUI);

    public override void OnGuildMarkSetting(GuildMarkInfo? markInfo)
    {
        m_iGuildMarkID = (int)(markInfo?.m_uID ?? 1);
        m_GuildMarkImage.Sprite = OwnGuild.MarkOf(m_iGuildMarkID);
    }

    public void CretaeGuild()
    {
        var isFreeJoin = m_SelectGuildJoinSettingType == GuildJoinSettingType.JoinNow;
        if (IsVaildCreateGuild())
            Web?.ReqCreateGuild(GuildName, GuildInfomation, m_iGuildMarkID, isFreeJoin);
    }

    bool IsVaildCreateGuild()
    {
        if (Refuse.If(MyHero.IsGuildPenalty(), Texts.NoGuildRightNow))
            return false;
        if (GameData.GuildNameCheck(GuildName))
            return m_WordFillter.Accepts(GuildName) && !Refuse.If(MyHero.gold < GuildRules.Price, NoGold);
        m_GuildNameField.Value = "";
        return false;
    }
}
