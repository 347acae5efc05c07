using Engine.Audio;
using Engine.Core;
using Game.App;
using Game.Battle;

namespace Game.Tests;

public sealed class SoundManagerTests : IDisposable
{
    readonly GameFixture game = new();
    readonly GameObject target;

    public SoundManagerTests()
    {
        game.PlayToTitle();
        target = new("Target");
    }

    public void Dispose() => game.Dispose();

    static VezSoundManager Sound => VezSoundManager.Instance;

    string Heard => string.Join(' ', game.World.Service<SoundService>().Voices
        .Where(voice => voice.Source == target.Transform)
        .Select(voice => voice.Id));

    sealed class Possessed : PlayerLifeObject
    {
        public override bool IsSpiritMob() => true;
    }

    [Fact]
    public void The_main_sounds_can_be_had_again_at_once()
    {
        Sound.RemoveMainAudioController();
        Sound.InitAudioController();
        Sound.PlayHitByMobSound(target, null);

        Assert.Equal((true, "common_fx_Axe_Monster_Hit_01"), (Sound.IsDoneLoad, Heard));
    }

    [Theory]
    [InlineData("hit_claw", "hit_claw")]
    [InlineData("0", "common_fx_Axe_Monster_Hit_01")]
    [InlineData(null, "common_fx_Axe_Monster_Hit_01")]
    public void A_hero_who_is_hit_sounds_of_the_monsters_weapon(string? weapon, string expected)
    {
        Tables.Monster.Collection[5] = new() { m_szWeaponSoundID = weapon ?? "" };
        var monster = weapon == null ? null : new GameObject("Monster").Add<MonsterLifeObject>();
        monster?.UnitID = 5;

        Sound.PlayHitByMobSound(target, monster);

        Assert.Equal(expected, Heard);
    }

    [Theory]
    [InlineData(false, "hit_blunt", "common_fx_HiteffectSound_Sina_01")]
    [InlineData(true, "hit_blunt", "hit_blunt")]
    [InlineData(true, "0", "")]
    public void A_heros_blow_sounds_of_the_body_that_it_has(bool isPossessed, string weapon, string expected)
    {
        Tables.PC.AddToCollection(new() { m_uID = 5, m_szWeaponSoundID = weapon });
        var body = new GameObject("Hero");
        var hero = isPossessed ? body.Add<Possessed>() : body.Add<PlayerLifeObject>();
        hero.UnitID = 5;
        hero.m_szExcelSheetName = "Sina";

        Sound.PlayCommonHitCharSound(body, target);

        Assert.Equal(expected, Heard);
    }

    [Fact]
    public void Each_sound_answers_to_its_slider()
    {
        Sound.OnInitScene(SceneType.LobbyScene);
        Sound.OnInitScene(SceneType.GameScene);
        var items = game.World.Service<SoundService>().Controllers
            .SelectMany(controller => controller.Items.Values)
            .ToList();
        var music = items.Where(item => item.Category.Name == nameof(eAudioCategory.BGM)).ToList();
        Assert.Superset(new HashSet<string>(["Lobby", "Boss", "Desert", "Light"]), music.Select(item => item.Id).ToHashSet());

        Sound.SetBgmVolume(0);
        Sound.SetFxVolume(0.5f);
        Assert.Equal(music.Select(item => (item.Id, 0f)), music.Select(item => (item.Id, item.Category.Volume)));
        var others = items.Except(music).ToList();
        Assert.Equal(others.Select(item => (item.Id, 0.5f)), others.Select(item => (item.Id, item.Category.Volume)));
    }

    [Fact]
    public void A_scenes_sounds_come_once_and_go_with_it()
    {
        Assert.False(Sound.IsValidSoundID("Lobby"));
        Sound.OnInitScene(SceneType.LobbyScene);
        Sound.OnInitScene(SceneType.IntroScene);
        Assert.Equal((true, 2), (Sound.IsValidSoundID("Lobby"), Sound.Transform.ChildCount));

        Sound.OnClearScene();
        game.World.Play(1);
        Assert.Equal((false, true), (Sound.IsValidSoundID("Lobby"), Sound.IsValidSoundID("button_start")));
    }
}
