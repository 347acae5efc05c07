/*
 * WeatherCycle casts random numbers to these, so values must run from 0.
 */
namespace Game.Render;

public enum WeatherParamsType
{
    None,
    Rain,
    Snow,
}
