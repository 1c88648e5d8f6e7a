/*
 * Carries the dialog's answer, which becomes true only after a revive.
 */
namespace Studio.Game;

public sealed class DuelJourneyOutOfLivesDialogParams : BaseDialogParams<bool>;
