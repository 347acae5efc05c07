using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>A program of the graphics card, made from the files NAME.vert and NAME.frag beside this one.</summary>
sealed unsafe class ShaderProgram(string name)
{
    readonly Raylib_cs.Shader program = Raylib.LoadShaderFromMemory(Read(name + ".vert"), Read(name + ".frag"));

    /// <summary>The place of a value, for <see cref="Set"/>.</summary>
    public int this[string value] => Raylib.GetShaderLocation(program, value);

    public void Begin() => Rlgl.EnableShader(program.Id);

    public void Set(int place, Matrix4x4 value) => Rlgl.SetUniformMatrix(place, value);

    /// <summary>Sets one number or a vector of two to four.</summary>
    public void Set<T>(int place, T value) where T : unmanaged =>
        Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Float + sizeof(T) / sizeof(float) - 1, 1);

    public void Free() => Raylib.UnloadShader(program);

    static string Read(string file)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)!;
        using var reader = new StreamReader(stream, Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
