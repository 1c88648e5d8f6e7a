namespace Studio.Backend;

/// <summary>What developers do to try the game out. Players can't, unless the setting "DeveloperActions" allows it to all.</summary>
internal sealed class DeveloperRights(IConfiguration configuration)
{
    public bool AreGranted { get; } = configuration.GetValue<bool>("DeveloperActions");

    public void Require()
    {
        if (!AreGranted)
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }
    }
}
