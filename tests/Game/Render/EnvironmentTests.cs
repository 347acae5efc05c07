using System.Numerics;
using Engine.Assets;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Game.App;
using Game.Model;
using Game.Render;

namespace Game.Tests.Render;

public sealed class EnvironmentTests : IDisposable
{
    readonly GameFixture game = new();
    readonly EnvironmentUpdate air;
    readonly GraphicOptionSetting levels;
    readonly Light light;

    public EnvironmentTests()
    {
        _ = VezRendererManager.Instance;
        var world = new GameObject("World");
        light = new GameObject("Light", world.Transform).Add<Light>();
        levels = world.Add<GraphicOptionSetting>();
        (levels.HighGraphicOption.IsInitialized, levels.HighGraphicOption.fogColor, levels.HighGraphicOption.fogEnd) = (true, new(0.5f, 0.5f, 0.5f), 80);
        world.SetActive(false);
        air = world.Add<EnvironmentUpdate>();
    }

    public void Dispose() => game.Dispose();

    static Vector4 Everybodys(string value) => Material.Shared.GetVector(value);

    [Fact]
    public void Shaders_follow_the_world_and_the_quality()
    {
        air.GameObject.SetActive(true);
        game.World.Play(0.1f);
        air.BackgoundInfo.OutputColorIntensity = 0.5f;
        air.Refresh(GraphicOptionValue.Ultra);
        game.World.Play(0.1f);

        Assert.Equal(new(0.25f, 0.25f, 0.25f, 1), Everybodys("_FogColor"));
        Assert.Equal(80, Everybodys("_FogInfo").W);
        Assert.Equal(0.5f, Everybodys("_LightMapInfo").Z);
        Assert.Equal(ShadowKind.Soft, light.Shadows);
        air.Refresh(GraphicOptionValue.Low); // which says nothing here
        Assert.Equal(ShadowKind.Soft, light.Shadows);
    }

    [Fact]
    public void Night_falls_after_half_a_turn_of_the_sky()
    {
        Set("m_skyboxSunnyMaterial", Content.Load<Material>("Sky/Day")!);
        Set("m_skyboxNightMaterial", Content.Load<Material>("Sky/Night")!);
        Set("m_skyRotationSpeed", 30f);
        air.GameObject.SetActive(true);
        var drawing = game.World.Service<Drawing>();
        game.World.Play(5.5f);
        Assert.Equal(0, drawing.Sky!.GetFloat("_Stars"));
        Assert.InRange(drawing.Sky.GetFloat("_Rotation"), 160, 170);
        game.World.Play(2);
        Assert.True(drawing.Sky.GetFloat("_Stars") > 0);
        Assert.Equal(1, air.BackgoundInfo.OutputColorIntensity);
        game.World.Play(6);
        Assert.Equal(0, drawing.Sky.GetFloat("_Stars"));

        EngineObject.DestroyNow(air.GameObject);
        Assert.Null(drawing.Sky);

        void Set(string field, object value) =>
            typeof(EnvironmentUpdate).GetField(field, System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.SetValue(air, value);
    }

    [Fact]
    public void Rain_comes_and_goes_by_degrees_and_leaves_the_air_as_it_was()
    {
        var weather = new GameObject("Weather", air.Transform).Add<DynamicWeather>();
        var rain = new GameObject("Rain", weather.Transform).Add<ParticleSystem>();
        rain.Loop = true;
        weather.m_particles.Add(new() { type = WeatherParamsType.Rain, particle = rain });
        air.RandomWeatherUpdate = false;
        air.GameObject.SetActive(true);
        air.Refresh(GraphicOptionValue.Ultra);
        game.World.Play(0.1f);
        Assert.False(rain.IsActive);

        air.WeatherType = WeatherParamsType.Rain;
        game.World.Play(5);
        Assert.InRange(rain.Most, 2300, 2600);
        Assert.InRange(air.BackgoundInfo.FogDensity, 0.9f, 1.1f);
        game.World.Play(6);
        Assert.Equal(5000, rain.Most);

        air.WeatherType = WeatherParamsType.None;
        game.World.Play(11);
        Assert.False(rain.IsActive);
        Assert.Equal(levels.HighGraphicOption.fogColor, air.BackgoundInfo.FogColor);
        Assert.Equal(0, air.BackgoundInfo.FogDensity);
    }
}
