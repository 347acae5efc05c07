using Rules.Tables;

namespace Rules.Model;

/// <summary>A thing of the server's whose name and description stand in the table of texts.</summary>
public abstract class BaseDrawable : BaseNetData, IDrawable
{
    public abstract uint NameStringId { get; }

    public abstract uint DescStringId { get; }

    public abstract string IconPath { get; }

    public string Name => TemplateExtension.GetText(NameStringId);

    public string Desc => TemplateExtension.GetText(DescStringId);
}
