using Game.App;
using Game.Render;
using Game.Tables;

namespace Game.Battle;

/// <summary>A hero in battle.</summary>
public class PlayerLifeObject : SkillLifeObject, IDropReceiver
{
    /// <summary>The hero has just taken over from its partner, and some of its effects look different.</summary>
    public bool INSTagMode { get; set; }

    /// <summary>Nobody leads it but the game.</summary>
    public override bool IsBotAll() => GameObject.Tag is "PcBot" or "PcBotE";

    /// <summary>A monster's soul has come: the body of the monster can be taken.</summary>
    public void DropItemExplosion(uint uiMonsterID)
    {
        GameObject.GetOrAdd<CRTRendererSetting>().SetRimLight(new(0, 0.693f, 0.38f), new(2, 20), 0.2f);
        VezEffectManager.Instance.PlayEffectCommonRef(eCommonEffect.Soul_Hit, GameObject);
        VezProxyManager.GetGameProxy()?.OnUnLockTagMob(true);
    }
}
