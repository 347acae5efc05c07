using Engine.Core;

namespace Game.Battle;

/// <summary>Finds the actor on an object.</summary>
public static class ActorExtension
{
    /// <summary>Null if the object is gone or is no actor; never a destroyed one.</summary>
    public static BaseLifeObject? Actor(this GameObject? body) => body.Actor<BaseLifeObject>();

    /// <inheritdoc cref="Actor"/>
    public static T? Actor<T>(this GameObject? body) where T : class => body ? body.Get<T>() : null;
}
