namespace Studio.Game;

/// <summary>What a partner tells of an account that the player has signed in with.</summary>
/// <param name="Token">Proves to the services that it is the player's.</param>
/// <param name="UserId">The partner's number for the player; 0 where there is none.</param>
public sealed record PartnerAccount(string Token, long UserId = 0)
{
    /// <summary>Lets the services ask the partner themselves.</summary>
    public string AuthCode { get; init; } = "";

    public string FirstName { get; init; } = "";

    public string LastName { get; init; } = "";

    public string Email { get; init; } = "";

    public string ImageUrl { get; init; } = "";

    public string FullName => $"{FirstName} {LastName}".Trim();
}
