/*
 * Drives fog, sunlight, sky, weather and water in a small world and checks what reaches the
 * shaders through Material.Shared, as well as the light, the particles and the water itself. The
 * constructor builds a World object with a light below it and leaves it switched off. A test first
 * fills in settings, then switches the world on and lets time pass with Play, because values are
 * read only after the components have had time to run. Where chance decides, PlayUntil waits for a
 * condition within a limit, and a false result shows that it never came true in that span.
 */
using System.Numerics;
using System.Reflection;
using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Game.App;
using Game.Battle;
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
        // The value is thrown away; what counts is that the singleton has been asked for before
        // the other components are added.
        _ = VezRendererManager.Instance;
        var world = new GameObject("World");
        light = new GameObject("Light", world.Transform).Add<Light>();
        levels = world.Add<GraphicOptionSetting>();
        // Only the high option is filled in here. The low one stays without values, and the first
        // test relies on that when it refreshes with Low.
        levels.HighGraphicOption.IsInitialized = true;
        levels.HighGraphicOption.fogColor = new(0.5f, 0.5f, 0.5f);
        levels.HighGraphicOption.fogEnd = 80;
        // Switched off before EnvironmentUpdate is added, so that each test can still change
        // options, private fields and weather before the component starts to run.
        world.SetActive(false);
        air = world.Add<EnvironmentUpdate>();
    }

    public void Dispose() => game.Dispose();

    /// <summary>What all shaders read under that name.</summary>
    static Vector4 Everybodys(string value) => Material.Shared.GetVector(value);

    [Fact]
    public void Shaders_follow_the_world_and_the_quality()
    {
        air.GameObject.SetActive(true);
        game.World.Play(0.1f);
        // The fog colour is multiplied by this: 0.5 grey times 0.5 gives the 0.25 expected below,
        // while alpha stays 1.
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
    public void A_mood_drawn_by_chance_brings_its_light_and_its_fog_together()
    {
        // Each of the three moods has the same pure colour for light and fog. A fog that equals
        // the light therefore proves that both came from one draw; two separate draws would sooner
        // or later mix, say, red light with green fog.
        var info = levels.HighGraphicOption;
        info.directionalLightColor = new(1, 0, 0);
        info.directionalLightColor_Sub1 = new(0, 1, 0);
        info.directionalLightColor_Sub2 = new(0, 0, 1);
        info.fogColor = new(1, 0, 0);
        info.fogColor_sub1 = new(0, 1, 0);
        info.fogColor_sub2 = new(0, 0, 1);
        air.GameObject.SetActive(true);
        game.World.Play(0.1f);
        HashSet<Color> seen = [];
        // With three equally likely moods, twelve equal draws in a row would happen about once in
        // 177147 runs, so the last check hardly ever fails by bad luck.
        for (var i = 0; i < 12; i++)
        {
            levels.SetZarnLightColor(info, light);
            var sun = light.Color;
            game.World.Play(0.1f);
            Assert.Equal(new(sun.R, sun.G, sun.B, 1), Everybodys("_FogColor"));
            seen.Add(sun);
        }
        Assert.True(seen.Count > 1, "each time it was the same");
    }

    [Fact]
    public void A_camera_sees_monsters_only_as_far_as_it_is_told()
    {
        var camera = new GameObject("Camera").Add<Camera>();
        camera.GameObject.Add<PerLayerCulling>().CamCulling_02 = 40;
        game.World.Play(0.1f);

        Assert.Equal(40, camera.LayerDistances![(int)RenderLayer.Layer_MonsterObjects]);
        // The other layers must stay at zero, so that the monsters' limit does not spill over to
        // them.
        Assert.Single(camera.LayerDistances, distance => distance != 0);
    }

    [Fact]
    public void Night_falls_after_half_a_turn_of_the_sky()
    {
        Set("m_skyboxSunnyMaterial", Content.Load<Material>("Sky/Day")!);
        Set("m_skyboxNightMaterial", Content.Load<Material>("Sky/Night")!);
        Set("m_skyRotationSpeed", 30f);
        air.GameObject.SetActive(true);
        var drawing = game.World.Service<Drawing>();
        // At 30 degrees a second the sky stands at 165 after 5.5 seconds, short of the half turn
        // at 180, so there are no stars yet. Two seconds later it is at 225 and night has come;
        // six more bring it to 405, past the full turn, and it is day again.
        game.World.Play(5.5f);
        Assert.Equal(0, drawing.Sky!.GetFloat("_Stars"));
        Assert.InRange(drawing.Sky.GetFloat("_Rotation"), 160, 170);
        game.World.Play(2);
        Assert.True(drawing.Sky.GetFloat("_Stars") > 0);
        Assert.Equal(1, air.BackgoundInfo.OutputColorIntensity);
        game.World.Play(6);
        Assert.Equal(0, drawing.Sky.GetFloat("_Stars"));

        // The sky belongs to the environment: once that is destroyed, Drawing must not keep its
        // material.
        EngineObject.DestroyNow(air.GameObject);
        Assert.Null(drawing.Sky);

        // The fields are private, so they are set by reflection. A name that no longer matches
        // gives null, and the call then throws instead of passing unnoticed.
        void Set(string field, object value) =>
            typeof(EnvironmentUpdate).GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(air, value);
    }

    [Fact]
    public void Rain_comes_and_goes_by_degrees_and_leaves_the_air_as_it_was()
    {
        var rain = AddWeather().FindParticle(WeatherParamsType.Rain)!.particle;
        // Chance is switched off, so that only the WeatherType set below changes the weather.
        air.RandomWeatherUpdate = false;
        air.GameObject.SetActive(true);
        air.Refresh(GraphicOptionValue.Ultra);
        game.World.Play(0.1f);
        Assert.False(rain.IsActive);

        air.WeatherType = WeatherParamsType.Rain;
        // The change takes about ten seconds: after five the rain is near half of its 5000 drops
        // and the fog density near 1, and after eleven the rain is complete.
        game.World.Play(5);
        Assert.InRange(rain.Most, 2300, 2600);
        Assert.InRange(air.BackgoundInfo.FogDensity, 0.9f, 1.1f);
        game.World.Play(6);
        Assert.Equal(5000, rain.Most);

        air.WeatherType = WeatherParamsType.None;
        // Going away needs the same time as coming. Eleven seconds leave a margin, after which fog
        // colour and density must be exactly those from before the rain.
        game.World.Play(11);
        Assert.False(rain.IsActive);
        Assert.Equal(levels.HighGraphicOption.fogColor, air.BackgoundInfo.FogColor);
        Assert.Equal(0, air.BackgoundInfo.FogDensity);
    }

    /// <summary>
    /// Puts a tagged weather object under the air's own object, with one particle system each for
    /// rain and snow. Both are entered in m_particles, which is what FindParticle answers from in
    /// these tests.
    /// </summary>
    DynamicWeather AddWeather()
    {
        var made = new GameObject("Weather", air.Transform) { Tag = "DynamicWeather" };
        var weather = made.Add<DynamicWeather>();
        foreach (var type in (WeatherParamsType[])[WeatherParamsType.Rain, WeatherParamsType.Snow])
        {
            var particle = new GameObject($"{type}", made.Transform).Add<ParticleSystem>();
            weather.m_particles.Add(new() { type = type, particle = particle });
        }
        return weather;
    }

    [Fact]
    public void Rain_that_stops_halfway_thins_out_from_there()
    {
        var weather = AddWeather();
        air.WeatherUpdate = false;
        air.GameObject.SetActive(true);
        weather.SetWeatherParamWithType(WeatherParamsType.Rain, 10);
        // Five of ten seconds bring the rain to about 2500. Snow then takes over for ten seconds,
        // and halfway through the rain has sunk to half of what it had reached, 1250, not to half
        // of the full 5000. Snow has meanwhile climbed to about 2500.
        game.World.Play(5);
        weather.SetWeatherParamWithType(WeatherParamsType.Snow, 10);
        game.World.Play(5);

        Assert.True(weather.IsWeatherEffect(WeatherParamsType.Rain));
        Assert.InRange(weather.FindParticle(WeatherParamsType.Rain)!.particle.Most, 1200, 1300);
        Assert.InRange(weather.FindParticle(WeatherParamsType.Snow)!.particle.Most, 2450, 2550);
        game.World.Play(6);
        Assert.True(weather.IsWeatherEffect(WeatherParamsType.Snow));
        Assert.False(weather.FindParticle(WeatherParamsType.Rain)!.particle.IsActive);
    }

    [Fact]
    public void Lightning_flickers_and_gives_the_sun_back_when_the_weather_turns()
    {
        var weather = AddWeather();
        air.WeatherUpdate = false;
        air.GameObject.SetActive(true);
        // A duration of zero brings the rain at once, so the wait for lightning starts in full
        // rain.
        weather.SetWeatherParamWithType(WeatherParamsType.Rain, 0);

        Assert.True(game.PlayUntil(() => light.Strength > 3, seconds: 120));
        // One stroke has a strong flash above 3, a moment back at the normal strength of 1, and a
        // weaker flash after it. The short limits tie the three together as one stroke.
        Assert.True(game.PlayUntil(() => light.Strength == 1, seconds: 0.05f));
        Assert.True(game.PlayUntil(() => light.Strength is > 1 and < 3, seconds: 0.1f));
        weather.SetWeatherParamWithType(WeatherParamsType.Snow, 0);
        // Snow arrives at once and ends the stroke in its second flash. The strength must be 1
        // from then on, without a leftover flicker.
        Assert.False(game.PlayUntil(() => light.Strength != 1));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void By_itself_the_weather_turns_foul_and_clears_up_again(bool isWorlds)
    {
        air.WeatherUpdate = isWorlds;
        air.GameObject.SetActive(true);
        game.World.Play(2);
        var weather = AddWeather(); // it may come later than its world
        // When the world does not drive the weather, a DynamicWeatherSplash does it instead, and
        // it has to be given the weather by hand.
        if (!isWorlds)
            weather.GameObject.Add<DynamicWeatherSplash>().m_weather = weather;

        // Chance picks the moment, hence the limit of an hour of game time. Once foul, the weather
        // must last at least 39 seconds and be clear no more than 18 seconds after that.
        Assert.True(game.PlayUntil(() => !weather.IsWeatherNotEffect(), seconds: 3600));
        Assert.False(game.PlayUntil(weather.IsWeatherNotEffect, seconds: 39));
        // The fog rises above 20 only when the world itself drives the weather.
        Assert.Equal(isWorlds, air.BackgoundInfo.FogHeight > 20);
        Assert.True(game.PlayUntil(() => weather.IsClear, seconds: 18));
    }

    [Theory]
    [InlineData(true, 10)]
    [InlineData(false, 6)]
    public void Where_there_is_weather_the_fog_rises_with_the_ground(bool hasWeather, float height)
    {
        levels.HighGraphicOption.fogHeight = 6;
        air.WeatherUpdate = hasWeather;
        air.GameObject.SetActive(true);
        air.Refresh(GraphicOptionValue.Ultra);
        var hero = new GameObject("Hero");
        hero.Transform.Position = new(0, 4, 0);
        VezPlayerManager.Instance.SetMainPlayer(hero);

        // The hero stands at height 4 and the option says 6: with weather the two add up to 10,
        // without it the 6 stays as it is.
        game.World.Play(0.1f);
        Assert.Equal(height, air.BackgoundInfo.FogHeight);
    }

    [Fact]
    public void Who_wades_leaves_waves_that_spread_and_calm_down()
    {
        new GameObject("Camera").Add<Camera>();
        var water = new GameObject("Water").Add<WaterSurface>();
        var wader = new GameObject("Wader");
        wader.Transform.Position = new(2, 0, 2);
        var splash = water.GameObject.Add<DynamicWaterSplash>();
        splash.m_water = water;
        // The empty first entry must be passed over without stopping the wader behind it from
        // being seen.
        splash.m_splashObject = [null, wader];
        game.World.Play(0.5f);
        Assert.True(water.IsCalm); // he has not come from the middle of the world

        wader.Transform.Position = new(2, 0, -2);
        // The step from z 2 to z -2 passes through (2, 0, 0), so the water dips there at once. Two
        // units to the side it is still exactly level, and the dip arrives only as the wave
        // spreads.
        game.World.Play(0.1f);
        Assert.True(water.HeightAt(new(2, 0, 0)) < -0.005f);
        Assert.Equal(0, water.HeightAt(new(0, 0, 0)));
        Assert.True(game.PlayUntil(() => water.HeightAt(new(0, 0, 0)) < -0.002f, seconds: 2));
        Assert.True(game.PlayUntil(() => water.IsCalm, seconds: 10));
    }

    [Theory]
    [InlineData(1, "0 1 2 0 1")]
    [InlineData(2, "0 2 1 0 2")]
    [InlineData(0, "0 0 0 0 0")]
    public void All_water_ripples_in_step(float speed, string pictures)
    {
        var ripples = air.GameObject.Add<WaterUpdate>();
        ripples.WaterSpeed = speed;
        ripples.WaterBump = [.. Enumerable.Range(0, 3).Select(i => new Texture(1, 1, [0, 0, 0, 0]) { Name = $"{i}" })];
        air.GameObject.SetActive(true);
        // Pictures advance by the speed at each thirtieth of a second and wrap at three: speed 2
        // gives 0, 2, 4 which is 1, 6 which is 0, and 8 which is 2. The step is one percent longer
        // than a thirtieth so that rounding cannot hold a picture back, and four steps add up to
        // only 4.04 pictures.
        foreach (var picture in pictures.Split(' '))
        {
            Assert.Equal(picture, Material.Shared.GetTexture("_WaterBumpMap")!.Name);
            game.World.Step(1.01f / 30);
        }
    }
}
