using Engine.Animation;

namespace Game.UI.Framework;

/// <summary>How much a hit took, or a spell gave.</summary>
public sealed class HUDDamage : BaseTextHUD
{
    /// <summary>What it will show; whoever has lent it keeps that here until its turn comes.</summary>
    public EHUDTEXT_GROUP textType { get; set; }

    /// <inheritdoc cref="textType"/>
    public int Dmg
    {
        get;
        set
        {
            field = value;
            Words = value.ToString("N0");
        }
    }

    /// <summary><see cref="Dmg"/> as it is shown.</summary>
    public string Words { get; private set; } = "0";

    ClipPlayer? m_Animation;

    public override EHUDType HUDType => EHUDType.Damage;

    protected override void OnCreate() => m_Animation = Transform.Find("Text")?.Get<ClipPlayer>();

    public void PlayAnimation(EHUDDAMAGE_ANI eDamageAni) => m_Animation?.Play(eDamageAni switch
    {
        EHUDDAMAGE_ANI.Damage_Critical => "Anim_Critical",
        EHUDDAMAGE_ANI.Damage_Tag => "Anim_DamageTag",
        _ => "Anim_Damage",
    });
}
