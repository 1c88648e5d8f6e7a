/*
 * Queues an event that tells which letter of which word was revealed, its place in the order of
 * reveals and the template id of the powerup used. The last three arguments are all plain ints, so
 * swapping them would compile unnoticed.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when a letter of a word level was revealed.</summary>
public sealed partial class LetterRevealedModelEvent : ISubjectModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.LetterRevealed;

    public static void Raise(Player player, string word, int indexInWord, int revealSequence, int powerupUsed) =>
        player.RaiseEvent(new ModelEvent
        {
            LetterRevealed = new()
            {
                Word = word,
                IndexInWord = indexInWord,
                IndexInSequence = revealSequence,
                PowerupEntityTemplateUsed = powerupUsed,
            },
        });
}
