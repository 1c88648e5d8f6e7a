/*
 * Registers and finds the journey's manager by its type.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static DuelJourneyManager DuelJourney { get => Get<DuelJourneyManager>(); set => Set(value); }
}
