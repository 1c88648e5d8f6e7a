namespace Studio.Backend;

/// <summary>A family of actions of the social service.</summary>
internal interface ISocialActions
{
    /// <summary>Reads and checks a request. Gives null for an action of another family.</summary>
    SocialDeed? Read(SocialCall call);
}
