using Game.Battle;

namespace Game.Stage;

/// <summary>The rules of a content.</summary>
public class BaseContentFunction
{
    /// <summary>The picture is there: it begins.</summary>
    public virtual void OnGameStart() { }

    public virtual void OnMobDead(MonsterFsmLifeObject mob) { }
}
