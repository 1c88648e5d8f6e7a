namespace Studio.Game;

/// <summary>An action of a tutorial. Implemented by the records that define the actions in the content.</summary>
public interface IUXScriptAction
{
    /// <summary>True if the action itself takes the player to another screen.</summary>
    bool LeadsAway => false;

    /// <summary>True if the action opens a dialog, and ends when the dialog closes.</summary>
    bool OpensDialog => false;

    /// <summary>Starts the action, without waiting for the player.</summary>
    /// <param name="actionConfig">The complete definition of the action.</param>
    void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig);

    /// <summary>Undoes changes that must not remain after the action.</summary>
    void OnActionMarkedComplete()
    {
    }
}
