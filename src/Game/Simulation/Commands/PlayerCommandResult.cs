using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>How a command ended.</summary>
public sealed partial class PlayerCommandResult
{
    /// <summary>What the player got by the command: this is what is to be celebrated, and nothing that somebody expected.</summary>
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

    /// <summary>Tells what the player got: chests as what was in them, and one sum for each resource.</summary>
    public static PlayerCommandResult OK(GrantResult given) => OK(given.Given);

    /// <summary>Tells what the player got, thing by thing.</summary>
    public static PlayerCommandResult OK(List<Grant> given)
    {
        var result = OK();
        result.GenericGrantsCommandResult = new() { Grants = { given } };
        return result;
    }

    /// <summary>A failure, which stops the batch and the game: for what must never happen, not for a refused wish.</summary>
    public static PlayerCommandResult Error(string message) => new() { ErrorMessage = message, CreatedOn = DeviceTime };

    private static Timestamp DeviceTime => Timestamp.FromDateTime(GameApp.Current.Clock.UtcNow);
}
