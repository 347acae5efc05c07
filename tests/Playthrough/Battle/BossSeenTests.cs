/*
 * Sets a boss and a hero face to face in a hall, from four directions and at two distances, takes
 * a picture of each pose and asserts that both are on the screen. The stage is opened anew for
 * each boss, after its scenario row has been pointed at the scene of the land. Stand brings a boss
 * who keeps still, Pass lets the game run on between a move and its picture, and IsInPicture
 * projects a point through the main camera.
 */
using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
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
    const uint Stage = 5;
    const uint Erenos = 1301;

    /// <summary>
    /// Degrees from the direction that leads to the camera: 0 puts the hero on the camera's side of
    /// the boss, 180 on the far side.
    /// </summary>
    static readonly (string Name, float Degrees)[] sides = [("below", 0), ("above", 180), ("beside", 90), ("askew", -135)];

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
        // The row is changed before Trial.Open, which opens the stage by the same number.
        var row = Tables.Scenario.FindContext(Stage)!;
        row.m_szIngameScene = $"Scene_{land}";
        row.m_szIngamePrefab = "GameMode/Raid_2";
        foreach (var id in bosses)
        {
            Trial.SignIn(Stage, kind, share: 3);
            Trial.Open(Stage, eAutoMode.Mode_None);
            player.WaitFor(land, () => Trial.HasBegun);
            // The spawners are switched off so that no other monster walks into the picture.
            GameObject.Find("Sector")!.GetAllBelow<SpawnMonster>().ForEach(one => one.GameObject.SetActive(false));
            var hall = GameObject.Find("Sector")!.GetAllBelow<Hall>()[^1].Transform.Position;
            Pass(player, 4);
            var boss = Stand(id, hall);
            if (id == Erenos)
                StepBack();
            // Height is dropped, so this is a direction along the ground. It is taken once per
            // boss, so that all four sides are measured from the same line.
            var near = Vector3.Normalize((Camera.Main!.Transform.Position - Hero.Transform.Position) with { Y = 0 });
            // The first distance depends on the hero, the second on the boss: a range of 4 gives
            // 5.2.
            float[] distances = [kind == CharacterConstant.RAI ? 12.5f : 6, boss.GetRange() + 1.2f];
            foreach (var (side, degrees) in sides)
                foreach (var away in distances)
                {
                    var way = near.Turned(degrees) * away;
                    // Each stands half the distance from the middle of the hall. At 6 and side
                    // "below", the hero is 3 towards the camera and the boss 3 away from it.
                    boss.SetForcePosition(hall - way / 2);
                    Hero.SetForcePosition(hall + way / 2);
                    boss.SetLookAt(Hero.Transform.Position);
                    Hero.SetLookAt(boss.Transform.Position);
                    // Neither picture nor check is made in the very frame of the move.
                    Pass(player, 1.6f);

                    var picture = $"{id}-{side}-{away:0}";
                    player.ShootNow(picture);
                    Assert.True(IsInPicture(boss.GetDummy("Dum_Head").Transform.Position), $"{picture}: the boss has no head");
                    Assert.True(IsInPicture(boss.Transform.Position), $"{picture}: the boss is outside");
                    Assert.True(IsInPicture(Hero.Transform.Position), $"{picture}: the hero is outside");
                }
        }
    }

    static MonsterFsmLifeObject Stand(uint id, Vector3 place)
    {
        var serial = VezSpawnManager.Instance.GetNextSerialID();
        VezPlayerManager.Instance.CreateMonster(serial, id, place, Quaternion.Identity, eSpawnType.None);
        // Single throws unless exactly one monster with this id is seen, so a boss may not be
        // stood up twice in a stage.
        var boss = Person.Seen<MonsterFsmLifeObject>().Single(one => one.UnitID == id);
        // Without skills of his own choice and with a sight range of 0 he is meant to stay where
        // the pose puts him.
        boss.Skillset!.SetAutoSkillUse(false);
        boss.ReSetSightRangeInfo(0);
        return boss;
    }

    /// <summary>The camera is as far away as it is from a boss of the world.</summary>
    static void StepBack()
    {
        var rig = VezCameraManager.Instance.CameraObject!.Get<CameraMovement>()!.DefaultCameraProp;
        rig.m_fDistanceNormal = 31;
        rig.m_fHeightNormal = 22;
        rig.m_fDistanceZoom = 26;
        rig.m_fHeightZoom = 15;
        rig.SetZoom(false);
    }

    static bool IsInPicture(Vector3 place)
    {
        var at = Camera.Main!.WorldToScreen(place);
        // A point behind the camera can still project onto the screen, so Z is checked too. The
        // borders themselves count as outside.
        return at.Z > 0 && at.X > 0 && at.X < Screen.Size.X && at.Y > 0 && at.Y < Screen.Size.Y;
    }

    static void Pass(Person player, float seconds)
    {
        var end = Time.Now + seconds;
        // Time alone doesn't end it: a warp must be over as well, so it may last longer than
        // asked. Talks are skipped at each look, since one would hold up the scene.
        player.WaitFor("some seconds of fighting", () =>
        {
            Trial.SkipTalk();
            return Time.Now > end && !VezControllerManager.Instance.IsWarping();
        });
    }
}
