/*
 * Hands the dialog the boss whose picture and name it shows.
 */
namespace Studio.Game;

public sealed class DuelJourneyBossDefeatedDialogParams : BaseDialogParams<bool>
{
    public required DuelJourneyLocalComponent.Types.Character Boss { get; init; }
}
