namespace Studio.Services.Discovery;

public sealed partial class GlobalConfiguration
{
    /// <summary>The configuration of the platform whose content this build uses; null when the services gave none.</summary>
    public ApplicationConfiguration? PlatformConfiguration => Android;
}
