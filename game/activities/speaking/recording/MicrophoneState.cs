namespace App.SpeechProduction.Scripts.Game;

public enum MicrophoneState
{
    Recording,
    Analyzing,
    Idle,
}
