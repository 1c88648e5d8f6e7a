namespace Studio.Backend;

/// <summary>Random numbers that are calculated from their inputs, so that they needn't be stored.</summary>
internal static class Chance
{
    /// <summary>Returns a number from 0 to 1 that is always the same for the same arguments.</summary>
    public static double Of(long occasion, long who, int question)
    {
        ulong mix = ((ulong)occasion * 0x9E3779B97F4A7C15) ^ ((ulong)who * 0xC2B2AE3D27D4EB4F) ^ ((ulong)question * 0x165667B19E3779F9);
        mix = (mix ^ (mix >> 30)) * 0xBF58476D1CE4E5B9;
        mix = (mix ^ (mix >> 27)) * 0x94D049BB133111EB;
        return ((mix ^ (mix >> 31)) >> 11) / (double)(1UL << 53);
    }
}
