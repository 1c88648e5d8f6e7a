namespace Studio.Backend;

/// <summary>What developers do to try the game out. Players can't, unless the setting "DeveloperActions" allows it to all.</summary>
internal sealed class DeveloperRights(IConfiguration configuration)
{
    private readonly bool _isAllowed = configuration.GetValue<bool>("DeveloperActions");

    public void Require()
    {
        if (!_isAllowed)
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }
    }
}
