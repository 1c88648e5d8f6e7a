using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>The result of a command.</summary>
public sealed partial class PlayerCommandResult
{
    /// <summary>The actual grants that the player has received. Celebrate these, not the expected ones.</summary>
    public IReadOnlyList<Grant> Given => PlayerCommandResultInternalCase switch
    {
        PlayerCommandResultInternalOneofCase.GenericGrantsCommandResult => GenericGrantsCommandResult.Grants,
        PlayerCommandResultInternalOneofCase.ClaimStageReward => ClaimStageReward.Grants,
        PlayerCommandResultInternalOneofCase.ClaimLeagueRewardsResult => ClaimLeagueRewardsResult.Grants,
        PlayerCommandResultInternalOneofCase.ClaimAchievementTierRewardsResult => ClaimAchievementTierRewardsResult.Grants,
        PlayerCommandResultInternalOneofCase.ClaimDuelJourneyRewardsResult => ClaimDuelJourneyRewardsResult.Grants,
        PlayerCommandResultInternalOneofCase.ClaimPlayOffsRewardsResult => ClaimPlayOffsRewardsResult.Grants,
        _ => [],
    };

    public static PlayerCommandResult OK() => new() { Successful = true, CreatedOn = DeviceTime };

    /// <summary>Returns a success with the received grants. Chests are replaced by their contents, and each resource has one total amount.</summary>
    public static PlayerCommandResult OK(GrantResult given) => OK(given.Given);

    /// <summary>Returns a success with the individual received grants.</summary>
    public static PlayerCommandResult OK(List<Grant> given)
    {
        var result = OK();
        result.GenericGrantsCommandResult = new() { Grants = { given } };
        return result;
    }

    /// <summary>
    /// Returns a failure, which stops the batch and the game. Use this only for errors that must never happen, not for refused requests.
    /// </summary>
    public static PlayerCommandResult Error(string message) => new() { ErrorMessage = message, CreatedOn = DeviceTime };

    private static Timestamp DeviceTime => Timestamp.FromDateTime(GameApp.Current.Clock.UtcNow);
}
