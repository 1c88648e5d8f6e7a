namespace Studio.Game;

/// <summary>Watches for what ends a tutorial's action, and then tells the driver once.</summary>
public interface IAdvancementCriteria
{
    void BeginWatch(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig, IUXScriptAction? actionImpl);

    /// <summary>The script ends before the criterion was met.</summary>
    void EndWatch();
}
