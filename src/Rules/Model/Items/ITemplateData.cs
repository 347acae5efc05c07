namespace Rules.Model;

/// <summary>Something that a row of a table describes.</summary>
public interface ITemplateData
{
    uint TemplateId { get; }
}
