using Microsoft.Win32.SafeHandles;

namespace Vandrel.Engine.Audio;

/// <summary>
/// Where rendered sounds wait to be heard: a file without a name, which goes with the game. The system keeps in memory what is played often,
/// and takes the rest back when somebody else needs the room.
/// </summary>
public sealed class SoundShelf
{
    /// <summary>Saves must never miss the room that sounds take.</summary>
    const long SPARE = 1L << 30;

    /// <summary>On some systems nobody reads while another writes, and a whole song would hold up all that is heard.</summary>
    const int PIECE = 64 << 10;

    readonly SafeFileHandle file;
    readonly DriveInfo drive;
    readonly long spare;
    long end;

    SoundShelf(SafeFileHandle file, DriveInfo drive, long spare) => (this.file, this.drive, this.spare) = (file, drive, spare);

    /// <param name="spare">Bytes that the disk must have, now and whenever a sound is added.</param>
    /// <returns>Null where there is no room. Sounds stay in memory then.</returns>
    public static SoundShelf? Open(string folder, long spare = SPARE)
    {
        var path = Path.Combine(folder, "sounds.tmp");
        try
        {
            var drive = new DriveInfo(folder);
            if (drive.AvailableFreeSpace < spare) return null;
            var file = File.OpenHandle(path, FileMode.Create, FileAccess.ReadWrite, FileShare.Delete);
            // An open file lives on without its name, and nobody has to clean up after a crash.
            File.Delete(path);
            return new(file, drive, spare);
        }
        // A folder in the network has no drive: that is an argument which Windows doesn't take.
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Write($"Sounds stay in memory: {error.Message}");
            return null;
        }
    }

    /// <returns>Where it lies now, or null if the disk is nearly full.</returns>
    internal long? Add(ReadOnlySpan<byte> sound)
    {
        try
        {
            if (drive.AvailableFreeSpace < spare) return null;
            var place = Interlocked.Add(ref end, sound.Length) - sound.Length;
            for (var i = 0; i < sound.Length; i += PIECE) RandomAccess.Write(file, sound[i..Math.Min(i + PIECE, sound.Length)], place + i);
            return place;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Once($"Sounds stay in memory: {error.Message}");
            return null;
        }
    }

    /// <summary>What can't be read is silence.</summary>
    internal void Read(long place, Span<byte> sound)
    {
        try
        {
            while (sound.Length > 0 && RandomAccess.Read(file, sound, place) is > 0 and var count)
            {
                sound = sound[count..];
                place += count;
            }
        }
        catch (IOException error)
        {
            Log.Once($"A sound can't be read: {error.Message}");
        }
        sound.Clear();
    }
}
