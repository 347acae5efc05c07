using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Engine.Animation;
using Engine.Assets.Models;
using Engine.Assets.Templates;
using Engine.Audio;
using Engine.Core;
using Engine.Graphics;

namespace Engine.Assets;

/// <summary>What the engine can read of the content, beside texts and bytes.</summary>
static class AssetKinds
{
    /// <summary>Before anything else of the engine runs, so that nobody can ask too early.</summary>
    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "Content is read without a world, too: by the tools and by tests.")]
    internal static void Register()
    {
        Raylib_cs.Raylib.SetTraceLogLevel(Raylib_cs.TraceLogLevel.Warning); // it tells of every file that it reads
        Content.FoldersChanged += TemplateFile.Forget;
        Content.Register(".png", Texture.Read, Texture.StandIn);
        foreach (var ending in (string[])[".ogg", ".mp3", ".flac", ".wav"])
            Content.Register(ending, Sound.Read);
        Content.Register(typeof(Sprite), () => Sprite.Whole(Texture.StandIn()),
            new(Sprite.Ending, Sprite.Read), new(".png", Sprite.ReadPicture));
        Content.Register(Shader.Ending, Shader.Read);
        Content.Register(typeof(Material), null, new AssetKind(MaterialFile.Ending, MaterialFile.Read));
        Content.Register(ClipFile.Ending, ClipFile.Read);
        Content.Register(".clip", ClipText.Read);
        Content.Register(".glb", ModelFile.ReadClip);
        Content.Register(typeof(GameObject), null, new(".xml", TemplateFile.Read), new(".glb", ModelFile.Read));
    }
}
