using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Social;
using Rules.Tables;

namespace Game.UI.Account;

/// <summary>Tells about the hero that is looked at, and makes the chosen one.</summary>
public sealed class IntroCharacterInfo : Component
{
    const uint Confirm = 103001;

    [Content] BannedWordFillter m_bannedFillter;
    [Content] Text m_cCharacterName, m_cSubTitle, m_cMainInfo;

    /// <summary>What shows that a hero is chosen, for each in their order.</summary>
    [Content] List<GameObject> m_effCharacter = [];

    /// <summary>The chosen hero.</summary>
    uint m_uiHeroID;

    /// <summary>Who is told about: the chosen hero or its partner.</summary>
    uint m_uiCharacterID;

    HeroNameQuestion? question;

    /// <param name="character">A hero, who is chosen then, or a partner.</param>
    public void ShowSelectCharacter(CharacterConstant character)
    {
        if (character < CharacterConstant.TOOTH)
        {
            m_uiHeroID = (uint)character;
            ShowEffect(m_uiHeroID);
        }
        m_uiCharacterID = (uint)character;
        SetCharacterData();
        VezDataManager.Option.IntroCharacterType = character;
    }

    void ShowEffect(uint hero)
    {
        for (var i = 0; i < m_effCharacter.Count; i++)
            m_effCharacter[i].SetActive(i + 1 == hero);
    }

    void SetCharacterData()
    {
        m_cCharacterName.Value = TemplateExtension.GetCharacterName((CharacterConstant)m_uiCharacterID);
        if (Tables.PC.GetPCInfo(m_uiCharacterID) is not { } row)
            return;
        m_cSubTitle.Value = TemplateExtension.GetText(row.m_uiTIDClassNameRef);
        m_cMainInfo.Value = TemplateExtension.GetText(row.m_uiTIDDescriptionRef);
    }

    /// <summary>Asks for the hero's name.</summary>
    public void OnClickLogin()
    {
        var hero = m_uiHeroID;
        var own = TemplateExtension.GetCharacterName((CharacterConstant)hero);
        var partner = TemplateExtension.GetCharacterName((CharacterConstant)hero + 1000);
        question = new(TemplateExtension.GetTextFormat(Texts.AskForName, own, partner),
            Confirm, Texts.Back, m_bannedFillter, name => Web?.ReqCreateHero(hero, name, "", 0));
        question.Ask();
    }

    public void AskForAnotherName() => question?.AskForAnother();
}
