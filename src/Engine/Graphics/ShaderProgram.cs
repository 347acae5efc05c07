using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>A program of the graphics card, made from the text for its corners and the text for its pixels.</summary>
sealed unsafe class ShaderProgram(string corners, string pixels)
{
    readonly Raylib_cs.Shader program = Raylib.LoadShaderFromMemory(corners, pixels);

    /// <summary>From the files NAME.vert and NAME.frag that come with the engine.</summary>
    /// <param name="setting">A name and a value that the text for pixels is given.</param>
    public static ShaderProgram Own(string name, string setting)
    {
        var pixels = Read(name + ".frag");
        return new(Read(name + ".vert"), pixels.Insert(pixels.IndexOf('\n') + 1, $"#define {setting}\n"));
    }

    /// <summary>False if the graphics card did not understand it.</summary>
    public bool Works => program.Id != Rlgl.GetShaderIdDefault();

    /// <summary>The place of a value, for <see cref="Set"/>.</summary>
    public int this[string value] => Raylib.GetShaderLocation(program, value);

    public void Begin() => Rlgl.EnableShader(program.Id);

    public void Set(int place, Matrix4x4 value) => Rlgl.SetUniformMatrix(place, value);

    /// <summary>Sets one number or a vector of two to four.</summary>
    public void Set<T>(int place, T value) where T : unmanaged =>
        Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Float + sizeof(T) / sizeof(float) - 1, 1);

    public void Free() => Raylib.UnloadShader(program);

    /// <summary>Lets go of it on any thread; the next frame frees it.</summary>
    public void Leave(int context)
    {
        if (Works)
            Leftovers.Add(context, Rlgl.UnloadShaderProgram, program.Id);
    }

    static string Read(string file)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)!;
        using var reader = new StreamReader(stream, Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
