using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Vandrel.Engine;
using Vandrel.Engine.Audio;
using static SDL.SDL3;

namespace Vandrel.Desktop;

/// <summary>Plays the mixer's sum on the system's sound device. Without one the game is silent and says so once.</summary>
sealed unsafe class Speaker : IDisposable
{
    const int BLOCK = 512;

    readonly SDL_AudioStream* stream;
    readonly GCHandle self;
    readonly Mixer mixer;
    readonly float[] block = new float[BLOCK * 2];

    public Speaker(Mixer mixer)
    {
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Clip.Rate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(self));
        if (stream is null) Log.Write($"No sound: {SDL_GetError()}");
        else SDL_ResumeAudioStreamDevice(stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint speaker, SDL_AudioStream* stream, int needed, int total)
    {
        if (GCHandle.FromIntPtr(speaker).Target is Speaker one) one.Fill(stream, needed);
    }

    void Fill(SDL_AudioStream* to, int needed)
    {
        for (; needed > 0; needed -= block.Length * sizeof(float))
        {
            mixer.Mix(block);
            fixed (float* samples = block)
                SDL_PutAudioStreamData(to, (nint)samples, block.Length * sizeof(float));
        }
    }

    public void Dispose()
    {
        if (stream is not null) SDL_DestroyAudioStream(stream);
        self.Free();
    }
}
