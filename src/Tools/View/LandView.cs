/*
 * Sets up a stage in the scenery of a land and points the battle camera at it. Build places the
 * World object of the land's scene, then the layout, and takes the positions of its halls to aim
 * by. A hall's number keeps the camera's own offset; without a number it aims at the middle of all
 * halls, from farther off and without fog.
 */
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.Model;
using Game.Render;
using Game.Stage;

namespace Tools.View;

/// <summary>A stage in a land: one of its halls as the camera of a battle shows it, or all of it from far away.</summary>
static class LandView
{
    public const string Tag = "StagePrefab";

    /// <param name="hall">Counted from 1.</param>
    public static void Build(GameObject layout, string land, string? hall)
    {
        var world = Content.Load<GameObject>($"{Scenes.Folder}Scene_{land}")?.Transform.Find("World")
            ?? throw new UsageException($"there is no land {land}");
        EngineObject.Instantiate(world.GameObject);
        var halls = EngineObject.Instantiate(layout).GetAllBelow<Hall>().ConvertAll(one => one.Transform.Position);
        var camera = EngineObject.Instantiate(Content.Load<GameObject>(VezCameraManager.BattleCamera)!);
        var offset = camera.Get<CameraProperty>()!.GetOffset();
        var aim = halls.Aggregate(Vector3.Add) / halls.Count;
        if (int.TryParse(hall, out var number))
        {
            // Numbers out of range take the nearest hall: of five, 0 shows the first and 9 the
            // last.
            aim = halls[Math.Clamp(number, 1, halls.Count) - 1];
        }
        else
        {
            // Grows with the hall farthest from the middle: at a distance of 65 the offset is (65
            // + 15) / 16 = 5 times as long, and its height 10 times.
            offset *= new Vector3(1, 2, 1) * halls.Max(one => Vector3.Distance(one, aim) + 15) / 16;
            camera.Get<Camera>()!.Far = 2000;
            var settings = GameObject.FindFirst<GraphicOptionSetting>()!;
            settings.GetGraphicOptionInfo(GraphicOptionValue.Low).fogDensity = 0;
            settings.GetGraphicOptionInfo(GraphicOptionValue.High).fogDensity = 0;
        }
        camera.Transform.Position = aim + offset;
        camera.Transform.LookAt(aim + Vector3.UnitY);
    }
}
