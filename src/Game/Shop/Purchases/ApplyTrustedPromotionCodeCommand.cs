namespace Studio.Game;

/// <summary>Gives what a promotion code holds. Each code counts once for a player.</summary>
public sealed partial class ApplyTrustedPromotionCodeCommand : IPlayerCommand, ICommandUrgent, ICommandServerOnly
{
    private static readonly Logger _log = Logger.For<ApplyTrustedPromotionCodeCommand>();

    public static PlayerCommand Create(string promotionCode, IEnumerable<Grant> grants, bool isGratis) => new()
    {
        ApplyTrustedPromotionCommand = new() { PromotionCode = promotionCode, Grants = { grants }, IsGratis = isGratis },
    };

    /// <summary>A code as it is compared: blanks around it and small letters don't make another one.</summary>
    public static string Normalize(string code) => code.Trim().ToUpperInvariant();

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info($"Apply a trusted promotion code for player {player.Id}");
        string code = Normalize(PromotionCode);
        if (player.AppliedPromotionCodes.Contains(code))
        {
            return Task.FromResult(PlayerCommandResult.Error("Duplicate promotion code applied!"));
        }

        player.AppliedPromotionCodes.Add(code);
        if (IsGratis)
        {
            player.SetGratis(true, containingCommand.CommandTime);
        }

        ServiceLocator.Grants.ProcessGrants(Grants, player, containingCommand.CommandTime, new GrantContext(GrantContextType.PromoCode));
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
