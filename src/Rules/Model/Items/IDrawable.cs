namespace Rules.Model;

/// <summary>Something with a name, a description and an icon.</summary>
public interface IDrawable
{
    uint NameStringId { get; }

    string Name { get; }

    uint DescStringId { get; }

    string Desc { get; }

    string IconPath { get; }
}
