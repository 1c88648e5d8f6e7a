namespace Studio.Backend;

/// <summary>Checks the right to use actions for testing. Nobody has it unless the setting "DeveloperActions" grants it to all players.</summary>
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
