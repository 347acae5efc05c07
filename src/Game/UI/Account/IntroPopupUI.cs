using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Account;

/// <summary>A new player chooses the first hero.</summary>
public sealed class IntroPopupUI : UIPopup
{
    const uint NameTaken = 202020005;

    public IntroCharacterInfo m_cCharacterInfo;

    public override PopupUIType GetPopupUIType() => PopupUIType.Intro;

    protected override void OnShowPopup(object? obj) => Choose(CharacterConstant.RESIAK, true);

    public void ChoiceResiak(bool isOn) => Choose(CharacterConstant.RESIAK, isOn);

    public void ChoiceSina(bool isOn) => Choose(CharacterConstant.SINA, isOn);

    public void ChoiceRai(bool isOn) => Choose(CharacterConstant.RAI, isOn);

    void Choose(CharacterConstant hero, bool isOn)
    {
        if (isOn)
            m_cCharacterInfo.ShowSelectCharacter(hero);
    }

    public override void DuplicatedNickname() => MessagePopupExtension.SystemDlg(NameTaken, 3);
}
