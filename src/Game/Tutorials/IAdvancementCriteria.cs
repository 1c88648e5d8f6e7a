namespace Studio.Game;

/// <summary>Waits for the event that ends a tutorial action, then notifies the driver once.</summary>
public interface IAdvancementCriteria
{
    void BeginWatch(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig, IUXScriptAction? actionImpl);

    /// <summary>Called when the script ends before the event was raised.</summary>
    void EndWatch();
}
