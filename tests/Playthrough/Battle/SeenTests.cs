/*
 * Arranges scenes in which the hero could be hard to see, a spirit is won or somebody speaks, and
 * takes pictures of them. The tests sign in and open a stage through Trial, wait until it has
 * begun and let time go by with Pass, which also skips talks. Stand puts monsters in place, and
 * Shoot takes a view at the lowest and the highest quality. Much is left to the eye; asserted are
 * the spirit, and that the talks have lines and their faces load.
 */
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Input;
using Engine.Space;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;
using Rules.Fight;
using Rules.Tables;
using Tools.Bench.Battle;

namespace Playthrough.Tests;

/// <summary>The hero behind whatever may stand before him, for the eye: "./test SeenTests --shots DIR".</summary>
public sealed class SeenTests : Journey
{
    const uint Ogre = 1013;
    const uint Rasp = 1001;

    /// <summary>The talks that are looked at, each with the hero who is spoken to.</summary>
    static readonly (uint Hero, uint Talk)[] talks =
    [
        (1, 11), (1, 21), (1, 51), (1, 101), (1, 151), (1, 1011), (1, 1021), (1, 1031), (1, 1051), (1, 2021), (1, 2031),
        (2, 21), (2, 52),
        (3, 21), (3, 111),
    ];

    static BaseLifeObject Hero => VezPlayerManager.Instance.GetMainPlayerScript()!;

    [Theory]
    [InlineData(CharacterConstant.RESIAK, 5u, "Desert")]
    [InlineData(CharacterConstant.SINA, 10u, "Flame")]
    [InlineData(CharacterConstant.RAI, 11u, "Light")]
    public void A_hero_is_seen_behind_an_ogre_in_a_crowd_and_at_a_gate(CharacterConstant kind, uint stage, string land)
    {
        var player = Begin($"{kind}");
        // Has to be changed before the stage is opened below, so that it is played in the scene of
        // this land.
        Tables.Scenario.FindContext(stage)!.m_szIngameScene = $"Scene_{land}";
        Trial.SignIn(stage, kind, share: 3);
        Trial.Open(stage, eAutoMode.Mode_None);
        player.WaitFor(land, () => Trial.HasBegun);
        Pass(player, 5);
        var hall = GameObject.Find("Sector")!.GetAllBelow<SpawnMonster>()[0].Transform.Position;
        Hero.SetForcePosition(hall);
        Pass(player, 2.5f);
        Shoot(player, "crowd");
        // The crowd has to go first, or it would stand around the ogre in the next picture.
        Person.FellMonsters();
        Pass(player, 2);
        // The direction along the ground from the hall to the camera. Whatever is put there stands
        // between the camera and the hero.
        var before = Vector3.Normalize(Camera.Main!.Transform.Position with { Y = 0 } - hall with { Y = 0 });
        Stand(Ogre, hall + before * 2.2f);
        // He may have moved while fighting, so he is put back behind the ogre.
        Hero.SetForcePosition(hall);
        Pass(player, 0.8f);
        Shoot(player, "ogre");
        // Nine steps of 40 degrees make a full ring of 360 around the hero, 1.7 away. The first
        // stands towards the camera, by the ogre.
        for (var i = 0; i < 9; i++)
            Stand(Rasp, hall + before.Turned(i * 40) * 1.7f);
        Pass(player, 0.8f);
        Shoot(player, "swarm");

        // Half of this circle lies beyond the ground.
        NavMesh.Current.NearestBorder(hall, 0b111, out var edge);
        Person.FellMonsters();
        Hero.SetForcePosition(edge);
        Pass(player, 1);
        VezEffectManager.Instance.PlayEffectCommon(eCommonEffect.Area_Pre_360, edge, Quaternion.Identity, "", new(6), 3);
        Pass(player, 0.6f);
        Shoot(player, "edge");
    }

    [Fact]
    public void A_stone_is_lobbed_and_the_soul_of_who_threw_it_wakes_the_spirit()
    {
        var player = Begin("soul");
        Trial.SignIn(5, CharacterConstant.RESIAK, share: 3);
        Trial.Open(5, eAutoMode.Mode_None);
        player.WaitFor("the stage", () => Trial.HasBegun);
        Pass(player, 5);
        var hall = GameObject.Find("Sector")!.GetAllBelow<SpawnMonster>()[0].Transform.Position;
        Hero.SetForcePosition(hall);
        Pass(player, 2.5f);
        Person.FellMonsters();
        Pass(player, 3);
        // Off to the side as the camera sees it, so that the stone's flight crosses the picture.
        Stand(Ogre, hall + Camera.Main!.Transform.Right * 8);
        // Single throws if a second ogre is in sight, so only one may be stood up.
        var ogre = Person.Seen<MonsterFsmLifeObject>().Single(one => one.UnitID == Ogre);
        // Set while he lives: the soul he leaves is what E is to turn into the spirit.
        ogre.SpiritAbleMob = true;
        Film("stone", 4);
        ogre.SetForceDeadState(false);
        Film("soul", 3.5f);
        player.Press(Key.E);
        Film("spirit", 1.5f);
        Assert.True(Hero.IsSpiritMob());

        void Film(string what, float seconds)
        {
            // A picture about every tenth of a second on the game's clock, so at most some 40 for
            // 4 seconds.
            for (var end = Time.Now + seconds; Time.Now < end;)
            {
                player.Watch(0.1f);
                player.ShootNow(what);
            }
        }
    }

    [Fact]
    public void Everybody_who_speaks_has_a_face_of_his_own()
    {
        var player = Begin("talk");
        Trial.SignIn(5, CharacterConstant.RESIAK);
        Trial.Open(5, eAutoMode.Mode_None);
        player.WaitFor("the stage", () => Trial.HasBegun);
        Pass(player, 5);
        var bus = VezProxyManager.GetGameProxy()!;
        foreach (var (hero, talk) in talks)
        {
            // Hero and talk share one number: hero 2 with talk 52 is group 2000052.
            var group = hero * 1_000_000 + talk;
            var lines = Tables.Script.Collection.Where(line => line.m_uGroupID == group).ToList();
            // Without this, a group that has no lines would pass through both loops unnoticed.
            Assert.NotEmpty(lines);
            // All faces of the talk are loaded, also those of lines that get no picture below.
            foreach (var face in lines.Select(line => line.m_szCharacterImage))
                Assert.True(VezAssetBundleManager.ResourcesLoad<Sprite>(face), face);
            bus.ShowPopupUI(PopupUIType.TalkScriptPopupUI, group);
            // Three lines at most are pictured, and fewer if the talk is shorter.
            for (var i = 0; i < Math.Min(lines.Count, 3); i++)
            {
                player.Watch(1.4f);
                player.ShootNow($"{hero}-{talk}-{i}");
                bus.OnTalkEscape(); // the whole line
                bus.OnTalkEscape(); // and the next
            }
            // Longer talks are skipped to their end here. The popup must be gone before the next
            // group is shown.
            player.WaitFor("the end of the talk", () =>
            {
                Trial.SkipTalk();
                return VezUIManager.Instance.GetActivePopup() != PopupUIType.TalkScriptPopupUI;
            });
        }
    }

    static void Pass(Person player, float seconds)
    {
        // Counted on the real clock. A warp still running makes it last longer than asked.
        var end = Time.RealNow + seconds;
        player.WaitFor("some seconds of fighting", () =>
        {
            Trial.SkipTalk();
            return Time.RealNow > end && !VezControllerManager.Instance.IsWarping();
        });
    }

    static void Stand(uint who, Vector3 place) => VezPlayerManager.Instance.CreateMonster(
        VezSpawnManager.Instance.GetNextSerialID(), who, place, Quaternion.Identity, eSpawnType.None);

    static void Shoot(Person player, string what)
    {
        foreach (var level in (ReadOnlySpan<GraphicOptionValue>)[GraphicOptionValue.Low, GraphicOptionValue.Ultra])
        {
            // Option, quality settings and environment are all brought to the level before the
            // picture. Ultra comes last and stays set when this returns.
            VezDataManager.Option.GameGraphic = level;
            GraphicOptionSetting.UpdateQualitySettings(level);
            VezRendererManager.Instance.RefreshEnvironment(level);
            player.ShootNow($"{what}-{level}");
        }
    }
}
