namespace Studio.Game;

/// <summary>The networks in which players have friends.</summary>
public enum SocialNetwork
{
    Facebook,
}
