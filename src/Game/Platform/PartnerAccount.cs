namespace Studio.Game;

/// <summary>The partner account with which the player has signed in.</summary>
/// <param name="Token">Proves to the services that the account belongs to the player.</param>
/// <param name="UserId">The partner's id of the player, or 0 if it has none.</param>
public sealed record PartnerAccount(string Token, long UserId = 0)
{
    /// <summary>Allows the services to request data from the partner directly.</summary>
    public string AuthCode { get; init; } = "";

    public string FirstName { get; init; } = "";

    public string LastName { get; init; } = "";

    public string Email { get; init; } = "";

    public string ImageUrl { get; init; } = "";

    public string FullName => $"{FirstName} {LastName}".Trim();
}
