namespace Studio.Services.Discovery;

public sealed partial class GlobalConfiguration
{
    /// <summary>The configuration of the platform whose content this build uses. Null if the services sent none.</summary>
    public ApplicationConfiguration? PlatformConfiguration => Android;
}
