using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>The bar in which a guild's name is searched.</summary>
[Record]
public sealed class GuildSearchUIModule
{
    const uint Hint = 209000209;
    const int Least = (int)GuildLimitType.GUILD_NAME_LENGTH_MIN, Most = (int)GuildLimitType.GUILD_NAME_LENGTH_MAX;

    [Content] ExtendedInputField m_GuildNameInputField;
    [Content] ExtendedButton m_FindButton;
    [Content] BannedWordFillter m_bannedFillter;

    Component owner = null!;
    Action<string> find = null!;

    /// <summary>A search has only just been made.</summary>
    bool isResting;

    /// <param name="tab">Keeps the time between two searches.</param>
    public void SetInfo(Component tab, Action<string> onFind)
    {
        owner = tab;
        find = onFind;
        isResting = false;
        m_GuildNameInputField.Limit = Most;
        m_GuildNameInputField.SetPlaceHolder(Words(Hint, Least, Most));
        m_GuildNameInputField.ValueChanged_AddListener(onValueChanged);
        m_GuildNameInputField.EndEdit_AddListener(OnEndInput);
        m_FindButton.AddListener(OnSearchGuild);
        OnRefresh();
    }

    public void OnRefresh()
    {
        m_GuildNameInputField.Value = "";
        onValueChanged("");
    }

    void onValueChanged(string str) => m_FindButton.interactable = !isResting && str.Length is >= Least and <= Most;

    string GetInputGuildName()
    {
        m_bannedFillter.BannedWordFilter(BannedWordDbType.Normal, m_GuildNameInputField.Value, out var name);
        return name;
    }

    void OnEndInput(string _)
    {
        if (IsEntered(m_GuildNameInputField) && m_FindButton.interactable)
            OnSearchGuild();
    }

    void OnSearchGuild()
    {
        var name = GetInputGuildName();
        isResting = true;
        OnRefresh();
        owner.After((int)GuildLimitType.GUILD_BUTTON_CLICK_TIME_LIMIT, FindGuildTimer);
        find(name);
    }

    void FindGuildTimer()
    {
        isResting = false;
        onValueChanged(m_GuildNameInputField.Value);
    }
}
