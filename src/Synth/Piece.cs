namespace Synth;

/// <summary>Something that is being put together: left and right, as long as needed.</summary>
/// <param name="expected">Samples for which there is room from the beginning.</param>
public sealed class Piece(int expected = Piece.Rate)
{
    public const int Rate = 44100;

    /// <summary>What is heard on the left; longer than <see cref="Length"/> where there is room left.</summary>
    public float[] Left { get; private set; } = new float[expected + Rate];
    public float[] Right { get; private set; } = new float[expected + Rate];

    /// <summary>Samples up to the last one that was set.</summary>
    public int Length { get; private set; }

    public void Add(int at, float left, float right)
    {
        Reach(at + 1);
        Left[at] += left;
        Right[at] += right;
    }

    /// <summary>Makes it at least so long.</summary>
    public void Reach(int length)
    {
        if (length > Length)
            Grow(length);
    }

    public void Add(Piece other, int at = 0)
    {
        Reach(at + other.Length);
        for (var i = 0; i < other.Length; i++)
        {
            Left[at + i] += other.Left[i];
            Right[at + i] += other.Right[i];
        }
    }

    public void Scale(float by)
    {
        for (var i = 0; i < Length; i++)
        {
            Left[i] *= by;
            Right[i] *= by;
        }
    }

    /// <summary>Ends here. What comes later is added to the beginning, so that the piece can go round.</summary>
    public void Fold(int length)
    {
        for (var i = length; i < Length; i++)
        {
            Left[i % length] += Left[i];
            Right[i % length] += Right[i];
        }
        Length = length;
    }

    /// <summary>Cuts off the silence behind it, and ends softly.</summary>
    public void Trim()
    {
        const float silence = 0.0006f;
        const int fade = 400;
        while (Length > fade && Math.Abs(Left[Length - 1]) < silence && Math.Abs(Right[Length - 1]) < silence)
            Length--;
        for (var i = 0; i < Math.Min(fade, Length); i++)
        {
            var at = Length - 1 - i;
            Left[at] = Left[at] * i / fade;
            Right[at] = Right[at] * i / fade;
        }
    }

    void Grow(int length)
    {
        if (length > Left.Length)
        {
            var capacity = Math.Max(length, Left.Length * 2);
            Left = Resized(Left, capacity);
            Right = Resized(Right, capacity);
        }
        Length = length;

        static float[] Resized(float[] old, int length)
        {
            Array.Resize(ref old, length);
            return old;
        }
    }
}
