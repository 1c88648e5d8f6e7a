namespace Studio.Game;

/// <summary>The networks that players can have friends in.</summary>
public enum SocialNetwork
{
    Facebook,
}
