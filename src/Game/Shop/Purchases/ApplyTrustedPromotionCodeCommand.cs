namespace Studio.Game;

/// <summary>Grants the contents of a promotion code. Each code works only once per player.</summary>
public sealed partial class ApplyTrustedPromotionCodeCommand : ISimpleCommand, ICommandUrgent, ICommandServerOnly
{
    private static readonly Logger _log = Logger.For<ApplyTrustedPromotionCodeCommand>();

    /// <param name="used">The token with which the code is claimed at the service.</param>
    public static PlayerCommand Create(string promotionCode, IEnumerable<Grant> grants, bool isGratis, PendingPromotion used) => new()
    {
        ApplyTrustedPromotionCommand = new()
        {
            PromotionCode = promotionCode,
            Grants = { grants },
            IsGratis = isGratis,
            Used = new() { Payload = used.Payload, Signature = used.Signature },
        },
    };

    /// <summary>Normalizes a code for comparison. Surrounding spaces and case are ignored.</summary>
    public static string Normalize(string code) => code.Trim().ToUpperInvariant();

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Apply a trusted promotion code for player {player.Id}");
        string code = Normalize(PromotionCode);
        if (player.AppliedPromotionCodes.Contains(code))
        {
            return PlayerCommandResult.Error("Duplicate promotion code applied!");
        }

        player.AppliedPromotionCodes.Add(code);
        if (Used is not null)
        {
            player.UsedCodesDue.Add(Used.Clone());
        }

        if (IsGratis)
        {
            player.SetGratis(true, now);
        }

        player.RememberGift(code, ServiceLocator.Grants.ProcessGrants(Grants, player, now, new GrantContext(GrantContextType.PromoCode)).Given);
        return PlayerCommandResult.OK();
    }
}
