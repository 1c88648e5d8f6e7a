namespace Studio.Game;

/// <summary>What a tutorial's action does. The records of the content do it themselves.</summary>
public interface IUXScriptAction
{
    /// <summary>The action itself takes the player to another screen.</summary>
    bool LeadsAway => false;

    /// <summary>The action opens a dialog, and lasts as long as that.</summary>
    bool OpensDialog => false;

    /// <summary>Does the work, and doesn't wait for what the player makes of it.</summary>
    /// <param name="actionConfig">The action with all that belongs to it.</param>
    void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig);

    /// <summary>Takes back what must not outlive the action.</summary>
    void OnActionMarkedComplete()
    {
    }
}
