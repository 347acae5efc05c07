using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>One of two accounts to choose from.</summary>
[Record]
public sealed class AccountInfo
{
    const uint Other = 203060019, Current = Other + 1;

    [Content] Text m_txtLoadAccountTitle, m_txtLevel, m_txtHeroNickName, m_txtGold, m_txtCash;
    [Content] GameObject SelectObject;
    [Content] ExtendedButton m_btnSelect;

    public ExtendedButton SelectButton => m_btnSelect;

    /// <param name="bSelect">It is the account that is played, and chosen until the player says otherwise.</param>
    public void SetText(int lv, string nickname, int gold, int cash, bool bSelect)
    {
        m_txtLoadAccountTitle.Value = TemplateExtension.GetText(bSelect ? Current : Other);
        m_txtLevel.Value = CommonUtil.LevelText(lv);
        m_txtHeroNickName.ReadsMarks = false;
        m_txtHeroNickName.Value = nickname;
        m_txtGold.Value = $"{gold}";
        m_txtCash.Value = $"{cash}";
        Toggle(bSelect);
    }

    public void Toggle(bool bSelect) => SelectObject.SetActive(bSelect);
}
