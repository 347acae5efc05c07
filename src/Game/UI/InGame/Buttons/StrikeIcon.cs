using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>Shows on the attack button what the body on the field strikes with.</summary>
public sealed class StrikeIcon : UIEventMessageHandler
{
    [Content] Sprite? m_blade, m_blades, m_staff, m_claws;

    public override void OnTransPlayer(uint uiPCID)
    {
        if (Get<Image>() is { } image)
            image.Sprite = (CharacterConstant)uiPCID switch
            {
                CharacterConstant.RESIAK => m_blade,
                CharacterConstant.SINA => m_blades,
                CharacterConstant.RAI or CharacterConstant.WISE => m_staff,
                _ => m_claws,
            };
    }
}
