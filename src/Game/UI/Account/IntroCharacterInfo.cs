using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;
using Game.UI.Social;

namespace Game.UI.Account;

/// <summary>Tells about the hero that is looked at, and makes the chosen one.</summary>
public sealed class IntroCharacterInfo : Component
{
    const uint AskForName = 202020001, LettersOfName = 202020002;

    public BannedWordFillter m_bannedFillter;
    public Text m_cCharacterName;
    public Text m_cSubTitle;
    public Text m_cMainInfo;

    uint m_uiHeroID;

    /// <param name="character">A hero, who is chosen then, or a partner.</param>
    public void ShowSelectCharacter(CharacterConstant character)
    {
        if (character < CharacterConstant.TOOTH)
            m_uiHeroID = (uint)character;
        m_cCharacterName.Value = NameOf(character);
        if (VezTemplateManager.PC.GetPCInfo((uint)character) is not { } row)
            return;
        m_cSubTitle.Value = TemplateExtension.GetText(row.m_uiTIDClassNameRef);
        m_cMainInfo.Value = TemplateExtension.GetText(row.m_uiTIDDescriptionRef);
    }

    /// <summary>Asks for the hero's name.</summary>
    public void OnClickLogin() => MessagePopupExtension.InputDlg(
        TemplateExtension.GetTextFormat(AskForName, NameOf((CharacterConstant)m_uiHeroID), NameOf((CharacterConstant)m_uiHeroID + 1000)),
        TemplateExtension.GetText(LettersOfName), CreateHero, null);

    void CreateHero(string heroName)
    {
        if (GameData.NickNamingCheck(heroName) && m_bannedFillter.AcceptsName(heroName))
            VezNetworkManger.Web?.ReqCreateHero(m_uiHeroID, heroName, "", 0);
    }

    // Hero and partner stand next to each other.
    static string NameOf(CharacterConstant character) => TemplateExtension.GetText(character switch
    {
        CharacterConstant.RESIAK => 300000001u,
        CharacterConstant.TOOTH => 300000002,
        CharacterConstant.SINA => 300000003,
        CharacterConstant.SHADOW => 300000004,
        CharacterConstant.RAI => 300000005,
        _ => 300000006,
    });
}
