using System.Numerics;
using Engine.Core;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;
using Tools.Bench.Battle;

namespace Playthrough.Tests;

/// <summary>
/// Each boss with a hero on every side of him, as far away as heroes strike, for the eye: "./test BossSeen --shots
/// DIR".
/// </summary>
public sealed class BossSeenTests : Journey
{
    const uint Stage = 5, Erenos = 1301;

    static BaseLifeObject Hero => VezPlayerManager.Instance.GetMainPlayerScript()!;

    /// <summary>Who looks at bosses of which land.</summary>
    public static TheoryData<CharacterConstant, string, uint[]> Sights => Person.TakesPictures
        ? new()
        {
            { CharacterConstant.RAI, "Desert", [1091, 1201] },
            { CharacterConstant.RAI, "Flame", [1092, 1203] },
            { CharacterConstant.RAI, "Pirate", [1093, 1202] },
            { CharacterConstant.RAI, "Darkness", [1094, 1204, 1096] },
            { CharacterConstant.RAI, "Light", [1095, Erenos] },
            { CharacterConstant.SINA, "Pirate", [1093] },
            { CharacterConstant.RESIAK, "Light", [Erenos] },
        }
        : new() { { CharacterConstant.RAI, "Desert", [1091] } };

    [Theory, MemberData(nameof(Sights))]
    public void A_boss_is_seen_whole_from_every_side(CharacterConstant kind, string land, uint[] bosses)
    {
        var player = Begin($"{kind}");
        var row = Tables.Scenario.FindContext(Stage)!;
        row.m_szIngameScene = $"Scene_{land}";
        row.m_szIngamePrefab = "GameMode/Raid_2";
        foreach (var id in bosses)
        {
            Trial.SignIn(Stage, kind, share: 3);
            Trial.Open(Stage, eAutoMode.Mode_None);
            player.WaitFor(land, () => Trial.HasBegun);
            GameObject.Find("Sector")!.GetAllBelow<SpawnMonster>().ForEach(one => one.GameObject.SetActive(false));
            var hall = GameObject.Find("Sector")!.GetAllBelow<Hall>()[^1].Transform.Position;
            Pass(player, 4);
            VezPlayerManager.Instance.CreateMonster(VezSpawnManager.Instance.GetNextSerialID(), id, hall, Quaternion.Identity, eSpawnType.None);
            var boss = Person.Seen<MonsterFsmLifeObject>().Single(one => one.UnitID == id);
            boss.Skillset!.SetAutoSkillUse(false);
            boss.ReSetSightRangeInfo(0);
            if (id == Erenos)
            {
                var rig = VezCameraManager.Instance.CameraObject!.Get<CameraMovement>()!.DefaultCameraProp;
                rig.m_fDistanceNormal = 31;
                rig.m_fHeightNormal = 22;
                rig.m_fDistanceZoom = 26;
                rig.m_fHeightZoom = 15;
                rig.SetZoom(false);
            }
            var near = Vector3.Normalize(Camera() with { Y = 0 } - Hero.Transform.Position with { Y = 0 });
            foreach (var (side, degrees) in (ReadOnlySpan<(string, float)>)[("below", 0), ("above", 180), ("beside", 90), ("askew", -135)])
                foreach (var away in (ReadOnlySpan<float>)[kind == CharacterConstant.RAI ? 12.5f : 6, boss.GetRange() + 1.2f])
                {
                    var way = near.Turned(degrees) * away;
                    boss.SetForcePosition(hall - way / 2);
                    Hero.SetForcePosition(hall + way / 2);
                    boss.SetLookAt(Hero.Transform.Position);
                    Hero.SetLookAt(boss.Transform.Position);
                    Pass(player, 1.6f);
                    Assert.All([boss.GetDummy("Dum_Head").Transform.Position, boss.Transform.Position, Hero.Transform.Position], place =>
                        Assert.True(IsInPicture(place), $"{id}, {side}, {away:0} away: {place} is outside of the picture"));
                    player.ShootNow($"{id}-{side}-{away:0}");
                }
        }

        static Vector3 Camera() => Engine.Graphics.Camera.Main!.Transform.Position;

        static bool IsInPicture(Vector3 place) => Engine.Graphics.Camera.Main!.WorldToScreen(place) is { Z: > 0 } at
            && at.X > 0 && at.X < Engine.Device.Screen.Size.X && at.Y > 0 && at.Y < Engine.Device.Screen.Size.Y;
    }

    static void Pass(Person player, float seconds)
    {
        var end = Time.Now + seconds;
        player.WaitFor("some seconds of fighting", () =>
        {
            Trial.SkipTalk();
            return Time.Now > end && !VezControllerManager.Instance.IsWarping();
        });
    }
}
