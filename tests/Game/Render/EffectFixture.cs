using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.Battle;
using Game.Render;
using Rules.Tables;

namespace Game.Tests.Render;

/// <summary>The game's own effects and tables, a camera, and an actor with a point for blows.</summary>
public abstract class EffectFixture : IDisposable
{
    protected const float Frame = 1 / 30f;

    readonly GameFixture game;

    protected EffectFixture(params ReadOnlySpan<(string Name, string Text)> content)
    {
        game = new(content);
        game.ReadOwnTables(eTemplateType.eCommonEffect, eTemplateType.eMotionEffect);
        Camera = new GameObject("Camera").Add<Camera>();
        Camera.Transform.Position = new(3, 8, -12);
        Actor = NewActor();
    }

    protected World World => game.World;

    protected static VezEffectManager Effects => VezEffectManager.Instance;

    protected Camera Camera { get; }

    protected GameObject Actor { get; }

    /// <summary>The effects that are switched on.</summary>
    protected static List<GameObject> Playing =>
        [.. Effects.GameObject.GetAllBelow<FXRendererSetting>().Select(effect => effect.GameObject)];

    /// <summary>How many objects the manager of the effects holds, in use or not.</summary>
    protected static int Objects => Effects.GameObject.GetAllBelow<Transform>(inactive: true).Count;

    public void Dispose()
    {
        game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static GameObject NewActor()
    {
        var actor = new GameObject("Actor").Add<PlayerLifeObject>().GameObject;
        actor.Get<PlayerLifeObject>()!.Enabled = false; // once started, it would put up a whole battle
        new GameObject("Dum_Hit", actor.Transform).Transform.LocalPosition = new(0, 1, 0);
        return actor;
    }

    protected static CommonEffectContext Row(eCommonEffect kind) =>
        Tables.CommonEffect.dicCommonEffect[kind];

    protected static void AssertNear(Vector3 expected, Vector3 actual, float within = 0.001f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"{actual} is not {expected}");

    /// <summary>Sets a component up before it wakes, as a template does.</summary>
    protected static T Make<T>(Action<T> fill, GameObject? on = null) where T : Component, new()
    {
        on = on ? on : new GameObject(typeof(T).Name);
        on.SetActive(false);
        var made = on.Add<T>();
        fill(made);
        on.SetActive(true);
        return made;
    }

    protected static void Replay(Component effect)
    {
        effect.GameObject.SetActive(false);
        effect.GameObject.SetActive(true);
    }
}
