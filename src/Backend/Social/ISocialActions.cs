namespace Studio.Backend;

/// <summary>A group of actions of the social service.</summary>
internal interface ISocialActions
{
    /// <summary>Reads and checks a request. Returns null if the action belongs to another group.</summary>
    SocialDeed? Read(SocialCall call);
}
