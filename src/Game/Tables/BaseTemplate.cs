namespace Game.Tables;

/// <summary>A table of game rules or texts. Its rows only change when all tables are read again.</summary>
public abstract class BaseTemplate
{
    public abstract eTemplateType GetTemplateType();

    public abstract void Clear();
}
