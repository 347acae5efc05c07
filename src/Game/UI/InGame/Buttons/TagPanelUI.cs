using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>The partner's button shows who would come in.</summary>
public sealed class TagPanelUI : UIEventMessageHandler
{
    const int Partners = 1000;

    [Content] Image m_cPCIconImageTag;

    public override void OnInitTagUI(CharacterConstant eInPlayerCharacterType) =>
        SetTagButtonIconUI(CharacterConstant.RESIAK, eInPlayerCharacterType);

    public override void OnTagButtonIconChange(CharacterConstant ePrePlayerCharacterType, CharacterConstant eInPlayerCharacterType) =>
        SetTagButtonIconUI(ePrePlayerCharacterType, eInPlayerCharacterType);

    /// <summary>A possessing spirit has no partner: it gives way to whoever was there before.</summary>
    public void SetTagButtonIconUI(CharacterConstant ePre, CharacterConstant eIn)
    {
        var waiting = IsOfPair(eIn) ? OtherOf(eIn) : ePre;
        if (!IsOfPair(waiting))
            return;
        var hero = (int)waiting % Partners;
        var body = (int)waiting > Partners ? 2 : 1;
        m_cPCIconImageTag.Sprite = GameData.DressedFace(waiting, "_R")
            ?? VezAssetBundleManager.ResourcesLoad<Sprite>($"UI/Character/Icon_Ingame_Pc{hero:000}_{body}");
    }

    static CharacterConstant OtherOf(CharacterConstant who) =>
        (int)who > Partners ? who - Partners : who + Partners;

    static bool IsOfPair(CharacterConstant who) => who
        is >= CharacterConstant.RESIAK and <= CharacterConstant.RAI
        or >= CharacterConstant.TOOTH and <= CharacterConstant.WISE;
}
